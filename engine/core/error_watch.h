#pragma once

#include "engine/core/log.h"

namespace play {

/// Has `watcher` called for each new error in the log, for the rest of the process. The log's own lines are gone with
/// each reset of the globals, which a test may do several times.
void WatchErrors(void (*watcher)(const LogLine&));

/// From now on information is only written, not kept among the LogLines: where no story reads them, a line then needs
/// no memory and the log doesn't grow.
void KeepOnlyFaults();

}  // namespace play
