#pragma once

#include "engine/core/clock.h"
#include "game/profile/remembered.h"

namespace play {

/// The special run for which friends lend their characters. It can't be started yet.
struct TeamWorkData {
  static constexpr Remembered InTeamWorkGame{"InTeamWorkGame"};
  static bool AredayDidHightestScore() { return false; }                   // the period's last reward is reached
  static DateTime NextFreeDTime() { return clock.utc() + Span::Days(1); }  // the period's end, in UTC
  static void SetTeamWork() { AutoShowStartPopup.Set(0); }                 // begins the next one
  static bool Has_chan_RewardToGet_InTask(bool /*insideVideoReward*/) { return false; }

  static constexpr Remembered firstShowHowToPlay{"teamFirstShowHowToPlay"};      // 1: still to be explained
  static constexpr Remembered AutoShowStartPopup{"AutoShowTeamworkStartPopup"};  // 1: shown in this period
};

}  // namespace play
