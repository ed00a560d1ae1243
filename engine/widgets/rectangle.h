#pragma once

#include <glm/common.hpp>
#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <glm/vec4.hpp>

#include "engine/core/enumeration.h"

namespace play {

/// The middle, a side or a corner of a rectangle.
ENUMERATION(Side, Middle, Left, Right, Bottom, Top, BottomLeft, BottomRight, TopLeft, TopRight)

/// The position of a side in a rectangle: (0, 0) is the bottom left corner, (1, 1) the top right one.
glm::vec2 NormalizedPosition(Side side);

/// An axis-aligned rectangle; y points up. It is empty unless `high` is above `low` and to the right of it.
struct Rectangle {
  glm::vec2 low{0}, high{0};

  static Rectangle Around(const glm::vec2& center, const glm::vec2& size) {
    return {center - size * 0.5f, center + size * 0.5f};
  }
  glm::vec2 size() const { return high - low; }
  glm::vec2 center() const { return (low + high) * 0.5f; }
  bool empty() const { return high.x <= low.x || high.y <= low.y; }
  glm::vec2 At(Side side) const { return low + size() * NormalizedPosition(side); }

  bool Contains(const glm::vec2& point) const {
    return point.x >= low.x && point.y >= low.y && point.x < high.x && point.y < high.y;
  }
  bool Overlaps(const Rectangle& other) const {
    return low.x < other.high.x && other.low.x < high.x && low.y < other.high.y && other.low.y < high.y;
  }
  Rectangle Intersection(const Rectangle& other) const {
    return {glm::max(low, other.low), glm::min(high, other.high)};
  }
  void Grow(const Rectangle& other) {
    *this = empty() ? other : Rectangle{glm::min(low, other.low), glm::max(high, other.high)};
  }
  /// The axis-aligned rectangle around this one after `matrix` has moved, rotated and scaled it.
  Rectangle Transformed(const glm::mat4& matrix) const;
  bool operator==(const Rectangle&) const = default;
};

}  // namespace play
