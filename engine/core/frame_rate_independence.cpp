/*
 * Rescales per-frame amounts by how many sixtieths of a second a frame lasts.
 */
#include "engine/core/frame_rate_independence.h"

#include <algorithm>
#include <cmath>

#include "engine/core/clock.h"

namespace play {

float LerpFactor(float atSixty, float frameTime) {
  // At 1/30 s, 0.1 becomes 1 - 0.9² = 0.19.
  return 1 - std::pow(1 - std::clamp(atSixty, 0.0f, 1.0f), 60 * frameTime);
}

bool SpreadWork::FillsFrame() {
  const float due = std::max(60 * clock.frameTime, 1.0f) * static_cast<float>(atSixty_);
  // With `atSixty_` 10 and a frame of 1/30 s, the 20th call returns true.
  if (++done_ < std::lround(due)) return false;
  done_ = 0;
  return true;
}

}  // namespace play
