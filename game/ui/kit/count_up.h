#pragma once

#include <functional>

#include "engine/core/routine.h"

namespace play {

/// The number that a count from 0 to `amount` has reached at this progress (0 to 1). It counts more slowly at the
/// beginning and at the end.
int CountedAt(int amount, float progress);

/// Calls `show` in each frame with the number reached, and at the end with exactly `amount`. It runs in real time. It
/// only displays the amount, so pay before you start it.
Routine CountTo(int amount, float seconds, std::function<void(int)> show);

}  // namespace play
