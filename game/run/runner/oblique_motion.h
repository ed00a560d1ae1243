#pragma once

#include <cmath>

namespace play {

/// A jump from 0 to 1 whose top is 1.
struct ObliqueMotion {
  static float CalcHeight(float t) { return 4 * t * (1 - t); }
  // When it is at that height, on its way down and on its way up.
  static float CalcTA(float height) { return 0.5f + 0.5f * std::sqrt(1 - height); }
  static float CalcTB(float height) { return 0.5f - 0.5f * std::sqrt(1 - height); }
};

}  // namespace play
