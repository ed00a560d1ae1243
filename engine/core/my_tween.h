#pragma once

#include <functional>

#include "engine/core/routine.h"

namespace play {

/// Routines that lead a value evenly from one end to the other. The first call comes at once with the start, the last
/// one has exactly the end.
struct myTween {
  static Routine To(float duration, std::function<void(float)> callback) {
    return To(duration, 0, 1, std::move(callback));
  }
  static Routine To(float duration, float startValue, float endValue, std::function<void(float)> callback);
  static Routine RealtimeTo(float duration, float startValue, float endValue,
                            std::function<void(float)> callback);  // also in a pause
};

}  // namespace play
