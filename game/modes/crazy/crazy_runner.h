#pragma once

#include "engine/core/global.h"
#include "game/profile/remembered.h"

namespace play {

/// The special run with steps to reach. It can't be started yet.
struct CrazyRunner {
  static inline Global<bool> InCrazyRunnerGame;
  static bool C(int /*step*/) { return false; }  // its score is reached
  static bool CRnotVideo(int step) { return step == 1 || CR(step); }
  static bool CR(int reward) { return (Reward() >> reward & 1) != 0; }  // it is claimed

  static constexpr Remembered Reward{"CrazyRunnerReward"};  // a bit for each claimed one
  static constexpr Remembered Level{"CrazyRunnerLevel"};
  static constexpr Remembered Add{"CrazyRunnerAdd"};
  static constexpr Remembered LastInCrazyRunner{"LastInCrazyRunner"};
  static constexpr Remembered firstShowHowToPlay{"carzyFirstShowHowToPlay", 1};     // 1: still to be explained
  static constexpr Remembered AutoShowStartPopup{"AutoShowCrazyRunnerStartPopup"};  // 1: shown today
};

/// The way into that mode and out of it.
struct CrazyRunnerLoading {
  static inline Global<bool> intro;  // into it
};

}  // namespace play
