#pragma once

#include "game/profile/remembered.h"

namespace play {

/// The day's challenges. There are none yet.
struct DailyChallengeDatas {
  static bool Has_chan_RewardToGet_InTask(bool /*insideVideoReward*/) { return false; }
  static bool Has_coin_RewardToGet_InTask(bool /*insideVideoReward*/) { return false; }
  static bool Has_rank_RewardToGet_InTask() { return false; }
  static bool Has_rank_ToJoin_InTask() { return false; }

  static constexpr Remembered ChallengeCoinNum{"ChallengeCoinNum"};  // the coins of the runs that count for them
};

}  // namespace play
