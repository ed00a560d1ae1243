#pragma once

#include <optional>
#include <string>

#include "engine/core/global.h"

namespace play {

/// The next scores that the player can pass in a run: of other players, and of the day's challenge. There are none yet.
struct HighestScoreHelper {
  struct Target {
    std::string playerName;
    int highestScore = 0;
  };
  std::string points = "0";                  // that are missing to `topRun`, as the run shows them
  std::optional<Target> topRun, nextTopRun;  // the one that is chased, and the one above it

  static inline Global<HighestScoreHelper> players, daily;
  static inline Global<bool> isDailyChallenge;
};

}  // namespace play
