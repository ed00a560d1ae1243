#pragma once

#include <cmath>

#include "engine/core/maths.h"

namespace play {

struct pMath {
  /// From 0 gently up to 1 in the middle and back to 0.
  static float Bell(float x) { return SmoothStep(0, 1, 1 - 2 * std::abs(x - 0.5f)); }
};

}  // namespace play
