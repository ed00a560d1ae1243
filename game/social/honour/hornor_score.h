#pragma once

#include "engine/core/global.h"

namespace play {

/// The honour ranking. Its list comes from the server.
struct HornorScore {
  static inline Global<bool> IsGameovered;   // a run has ended since the start
  static inline Global<bool> GetServerData;  // the list has arrived
  static void SetMyRankScore(int /*score*/) {}
  static bool IsHasHornorRankReward() { return false; }
};

}  // namespace play
