#pragma once

#include "engine/core/global.h"
#include "game/profile/remembered.h"

namespace play {

/// The day's challenges. There are none yet.
struct DailyChallengeDatas {
  static bool Has_chan_RewardToGet_InTask(bool /*insideVideoReward*/) { return false; }
  static bool Has_coin_RewardToGet_InTask(bool /*insideVideoReward*/) { return false; }
  static bool Has_rank_RewardToGet_InTask() { return false; }
  static bool Has_rank_ToJoin_InTask() { return false; }

  static constexpr Remembered ChallengeCoinNum{"ChallengeCoinNum"};  // the coins of the runs that count for them
  /// The page of "HowToPlaypopup": 1 these challenges, 2 the crazy runner, 3 team work. Its opener sets it.
  static inline Global<int> HowToPlayState;
  static constexpr Remembered firstShowHowToPlay{"dailyFirstShowHowToPlay", 1};  // 1: still to be explained
};

}  // namespace play
