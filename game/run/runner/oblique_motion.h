#pragma once

#include <cmath>

namespace play {

/// A jump along a parabola. It begins at t = 0 and ends at t = 1, and its top has the height 1.
struct ObliqueMotion {
  static float CalcHeight(float t) { return 4 * t * (1 - t); }
  // The time at which the jump is at this height: CalcTA on the way down, CalcTB on the way up.
  static float CalcTA(float height) { return 0.5f + 0.5f * std::sqrt(1 - height); }
  static float CalcTB(float height) { return 0.5f - 0.5f * std::sqrt(1 - height); }
};

}  // namespace play
