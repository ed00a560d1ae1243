#pragma once

#include <cmath>

#include "engine/core/maths.h"

namespace play {

struct pMath {
  /// A bell curve: 0 at x = 0, 1 at x = 0.5, and 0 again at x = 1.
  static float Bell(float x) { return SmoothStep(0, 1, 1 - 2 * std::abs(x - 0.5f)); }
};

}  // namespace play
