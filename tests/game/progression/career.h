#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/core/random.h"
#include "game/data/task_target.h"
#include "game/profile/player_info.h"
#include "game/progression/chests/chests_data.h"

namespace play {

/// Simulates an average player: each second of many runs, and what players do between them. There is no street, only
/// the events that missions and rewards count. The same seed gives the same career. Needs loaded tables.
class Career : public RefTarget {
 public:
  explicit Career(std::uint64_t seed);
  void Run(int times);

  double hours() const { return seconds_ / 3600; }  // of play, menus included
  double HoursToLevel(int level) const;             // more than hours() if the level wasn't reached
  int longestWait = 0;                              // the most runs in a row in which no mission was completed
  std::string Diary() const;                        // a summary for people to read

 private:
  void OneRun();
  void StepSecond();
  void Move();
  void CollectCoins();
  void PickUpPowerup();
  void EndPowerup();
  void ChangeLane();
  void Crash();

  void AfterRun();
  void OpenFoundChests();
  void Open(ChestType type);
  void Receive(ChestType chest, const PrizeEntry& prize);
  void ClaimAchievements();
  void GoShopping();
  bool Pay(int price);
  void BuyConsumable(PropType type);
  void BuyUpgrade();
  void BuyCharacter();
  void NewDay();

  bool Happens(double perMinute) { return chance_.UnitBelow() * 60 < perMinute; }  // in this second
  void Did(TaskTarget target, int magnitude = 1);
  void AddScore(int points);
  bool IsWanted(TaskTarget target) const;  // by an unfinished mission

  void OnMission(std::string_view text);
  void OnLevel();

  Random chance_;
  double seconds_ = 0;
  int runs_ = 0, missions_ = 0, lastMissionRun_ = 0, bestScore_ = 0;

  // This run
  double time_ = 0, meters_ = 0;
  int coins_ = 0, lane_ = 1, laneScore_ = 0, score_ = 0;
  double laneTime_ = 0, powerupEnds_ = 0, powerupBegan_ = 0;
  PropType powerup_ = PropType::_notset;
  std::vector<PropType> powerupsSeen_;

  // For the diary
  struct LevelUp {
    int level, runs, missions, set;
    double hours;
  };
  struct Found {
    int times = 0, amount = 0;
  };
  std::vector<LevelUp> levels_;
  std::map<ChestType, std::map<PrizeEntryType, Found>> found_;
  std::vector<int> runsForSet_{0};
  int achievements_ = 0;
  std::vector<std::string> slowest_;
};

}  // namespace play
