/*
 * Gives the sides of a rectangle their positions, and finds the bounds of a transformed rectangle
 * from its centre and half its size.
 */
#include "engine/widgets/rectangle.h"

namespace play {

glm::vec2 NormalizedPosition(Side side) {
  switch (side) {
    case Side::Left: return {0, 0.5f};
    case Side::Right: return {1, 0.5f};
    case Side::Bottom: return {0.5f, 0};
    case Side::Top: return {0.5f, 1};
    case Side::BottomLeft: return {0, 0};
    case Side::BottomRight: return {1, 0};
    case Side::TopLeft: return {0, 1};
    case Side::TopRight: return {1, 1};
    default: return {0.5f, 0.5f};
  }
}

Rectangle Rectangle::Transformed(const glm::mat4& matrix) const {
  const glm::vec2 middle(matrix * glm::vec4(center(), 0, 1));
  const glm::vec2 half = size() * 0.5f;
  // Absolute values make both axes add to the reach: 4 × 2 turned by 90° reaches (1, 2), so it
  // becomes 2 × 4.
  const glm::vec2 reach = glm::abs(glm::vec2(matrix[0])) * half.x + glm::abs(glm::vec2(matrix[1])) * half.y;
  return {middle - reach, middle + reach};
}

}  // namespace play
