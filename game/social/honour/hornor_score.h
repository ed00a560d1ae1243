#pragma once

#include "engine/core/global.h"
#include "game/profile/remembered.h"

namespace play {

/// The honour ranking. Its list comes from the server.
struct HornorScore {
  static inline Global<bool> IsGameovered;   // a run has ended since the start
  static inline Global<bool> GetServerData;  // the list has arrived
  static inline Global<int> left_seconds;    // that the season had left when the list arrived; 0 before
  static inline Global<int> timestartime;    // the real time then, in whole seconds
  static constexpr Remembered current_season{"current_season"};
  static void SetMyRankScore(int /*score*/) {}
  static bool IsHasHornorRankReward() { return false; }
};

}  // namespace play
