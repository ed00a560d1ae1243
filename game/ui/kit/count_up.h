#pragma once

#include <functional>

#include "engine/core/routine.h"

namespace play {

/// The number that a count from 0 to `amount` shows at a factor of 0..1: it leaves and arrives gently.
int CountedAt(int amount, float factor);

/// Calls `show` each frame with the number reached, the last time with exactly `amount`. It goes by real time, and
/// only shows: pay before it starts.
Routine CountTo(int amount, float seconds, std::function<void(int)> show);

}  // namespace play
