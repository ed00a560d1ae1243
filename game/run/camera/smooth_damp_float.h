#pragma once

#include <cmath>

#include "engine/core/clock.h"
#include "engine/core/maths.h"

namespace play {

/// A number that approaches `target` smoothly.
struct SmoothDampFloat {
  float value = 0;
  float target = 0;
  float smoothTime = 0.1f;
  float valueSpeed = 0;

  void SnapTo(float to) { value = target = to; }
  void Update() {  // once a frame
    const float next = SmoothDamp(value, target, valueSpeed, smoothTime, clock.frameTime);
    if (!std::isnan(next)) value = next;
  }
};

}  // namespace play
