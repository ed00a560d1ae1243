/*
 * Turns an index into an offset from the centre of a circle, in the plane at right angles to the
 * chosen axis.
 */
#pragma once

#include <cmath>
#include <glm/vec3.hpp>
#include <numbers>

#include "engine/core/enumeration.h"

namespace play {

ENUMERATION(CircleAxis, X = 0, Y, Z)

/// Calculates points at equal distances on a circle around an axis.
struct CalcCircularPoint {
  int copyCount = 1;
  CircleAxis axis = CircleAxis::Z;
  float radius = 1;

  glm::vec3 CalcCenterOffset(int index) const {
    // With 4 copies, index 1 lies at 90 degrees. copyCount must not be 0, as it is the divisor.
    const float angle = static_cast<float>(index) * 2 * std::numbers::pi_v<float> / static_cast<float>(copyCount);
    const float first = radius * std::cos(angle), second = radius * std::sin(angle);
    if (axis == CircleAxis::X) return {0, first, second};
    return axis == CircleAxis::Y ? glm::vec3(first, 0, second) : glm::vec3(first, second, 0);
  }
};

}  // namespace play
