#pragma once

#include "engine/core/log.h"

namespace play {

/// Calls `watcher` for each new error in the log, until the process ends. For tests: they may reset the globals several
/// times, and each reset empties LogLines().
void WatchErrors(void (*watcher)(const LogLine&));

/// From now on, LogInfo only prints its lines, and LogLines() doesn't keep them. Use this if no story reads the log, so
/// that it doesn't grow.
void DiscardInfoLines();

}  // namespace play
