#pragma once

#include <vector>

#include "engine/core/global.h"
#include "game/profile/remembered.h"
#include "game/progression/rewards/reward_type.h"

namespace play {

/// The special run with steps to reach. It can't be started yet.
struct CrazyRunner {
  static inline Global<bool> InCrazyRunnerGame;

  static constexpr int leastLevel = 4, lastStage = 4, steps = 6;  // stages and steps count from 0
  static int stage() { return Level() + Add(); }
  static int calculateByCRMutiply(int mutiply, int score);  // a target under multiplier 1 to 7; else 0
  static int S(int step);                                   // its target in the present stage
  static bool C(int step) { return Score() >= S(step); }
  static bool IsComplete();  // all of the last stage is claimed; step 1, which is for a video, isn't asked for
  static bool CRnotVideo(int step) { return step == 1 || CR(step); }
  static bool CR(int reward) { return (Reward() >> reward & 1) != 0; }  // it is claimed

  struct Pair {
    RewardType i = RewardType::notset;
    int j = 0;  // the amount
  };
  static std::vector<Pair> GR(int l, int step);  // the rewards of a step; here stages count from 1

  static void BeginStage();  // after Level or Add has been raised
  static void BeginNewSeason();

  static constexpr Remembered Score{"CrazyRunnerScore"};  // of all runs of the season
  static constexpr Remembered Mutiply{"CrazyRunnerMutiply", 1};
  static constexpr Remembered CDPrice{"CrazyRunnerCDPrice", 2};  // keys that skip the next cool-down
  static constexpr Remembered clickcrazy{"CrazyClick"};
  static constexpr Remembered LastLevel{"CrazyRunnerLastLevel"};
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
