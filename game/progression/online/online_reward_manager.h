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
  int deadline = 0;  // seconds of the online clock
  std::vector<OnlineReward> rewards;
};

/// The rewards for time online. Each zone pays once, as soon as the clock has reached its deadline, and waits until the
/// player takes it. The clock also runs while the game is closed. PlayerInfo begins it anew when all zones are taken,
/// at most once a day.
class OnlineRewardManager : public Component {
 public:
  COMPONENT(OnlineRewardManager, zones)
  std::vector<OnlineZone> zones;  // four, by deadline

  static OnlineRewardManager* Instance();  // null where no scene has one
  static int OnlineTime();                 // seconds, a day at most

  bool IsReached(std::size_t zone) const { return OnlineTime() >= zones[zone].deadline; }
  static bool IsClaimed(std::size_t zone);
  std::optional<std::size_t> FirstUnclaimed() const;
  int PayedOut() const;    // zones that are reached and not yet claimed
  float Progress() const;  // 0..1, with an equal share for each zone

  /// Pays the first zone that waits, and tells which that was.
  std::optional<std::size_t> Claim();
};

}  // namespace play
