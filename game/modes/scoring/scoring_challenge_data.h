#pragma once

#include <cstdint>

#include "engine/core/global.h"

namespace play {

/// The season's contest for the highest sum of scores. Its list comes from the server.
struct ScoringChallengeData {
  static inline Global<bool> pullDataInGameOver;      // the list is older than the run
  static inline Global<bool> GetServerData;           // it has arrived
  static inline Global<float> pullLastTime;           // real time of the last request
  static inline Global<std::int64_t> activityTimeAC;  // seconds for which scores count …
  static inline Global<std::int64_t> current_season;  // … from this moment on, in Unix seconds
  static void GetScore() {}                           // asks for the list
};

}  // namespace play
