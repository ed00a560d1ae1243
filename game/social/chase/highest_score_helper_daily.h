#pragma once

#include <optional>
#include <string>

#include "engine/core/global.h"
#include "game/social/ranks/top_run.h"

namespace play {

/// The next tier of the day's challenge or of a special mode that the run can reach. There is none yet.
struct HighestScoreHelper_Daily {
  static HighestScoreHelper_Daily& Instance() {
    static Global<HighestScoreHelper_Daily> one;
    return *one;
  }
  std::string points = "0";                  // that are missing to `topRun`, as the run shows them
  std::optional<TopRun> topRun, nextTopRun;  // the one that is chased, and the one above it
};

}  // namespace play
