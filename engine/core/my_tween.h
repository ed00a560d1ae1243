#pragma once

#include <functional>

#include "engine/core/routine.h"

namespace play {

/// Routines that move a value at constant speed, and pass it to `callback` in each frame. The first call comes at once
/// and has the start value. The last call has exactly the end value.
struct myTween {
  static Routine To(float duration, std::function<void(float)> callback) {
    return To(duration, 0, 1, std::move(callback));
  }
  static Routine To(float duration, float startValue, float endValue, std::function<void(float)> callback);
  static Routine RealtimeTo(float duration, float startValue, float endValue,
                            std::function<void(float)> callback);  // goes on in a pause
};

}  // namespace play
