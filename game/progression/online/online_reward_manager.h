#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/core/component.h"
#include "engine/core/enumeration.h"
#include "game/data/reward_type.h"

namespace play {

ENUMERATION(OnlineRewardType, Coins = 0, Keys, HeadSprint, ScoreBooster, Notset)

struct OnlineReward {
  RECORD(OnlineReward, rewardType, number, icon)
  OnlineRewardType rewardType = OnlineRewardType::Notset;
  int number = 0;
  std::string icon;

  RewardType kind() const;
};

struct OnlineZone {
  RECORD(OnlineZone, deadline, rewards)
  int deadline = 0;  // in seconds of the online clock
  std::vector<OnlineReward> rewards;
};

/// The rewards for time online. Each zone can be claimed once, from the time when the online clock reaches its
/// deadline. That clock runs even while the game is closed. PlayerInfo restarts it when all zones are claimed, at most
/// once a day.
class OnlineRewardManager : public Component {
 public:
  COMPONENT(OnlineRewardManager, zones)
  std::vector<OnlineZone> zones;  // four, sorted by deadline

  static OnlineRewardManager* Instance();  // null if no loaded scene has one
  static int OnlineTime();                 // in seconds, at most a day

  bool IsReached(std::size_t zone) const { return OnlineTime() >= zones[zone].deadline; }
  static bool IsClaimed(std::size_t zone);
  std::optional<std::size_t> FirstUnclaimed() const;
  int PayedOut() const;    // how many zones are reached, but not claimed yet
  float Progress() const;  // 0..1, with an equal share for each zone

  /// Pays the first zone that can be claimed, and returns its index, or nullopt if there is none.
  std::optional<std::size_t> Claim();
};

}  // namespace play
