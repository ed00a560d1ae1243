#pragma once

#include <glm/common.hpp>
#include <glm/mat4x4.hpp>
#include <glm/vec3.hpp>

namespace play {

/// An axis-aligned box. With a negative extent it is empty: growing an empty box by a point gives a box of just that
/// point.
struct Bounds {
  glm::vec3 center{0};
  glm::vec3 extent{-1};  // half its size

  static Bounds Between(const glm::vec3& low, const glm::vec3& high) {
    return {(low + high) * 0.5f, (high - low) * 0.5f};
  }
  glm::vec3 low() const { return center - extent; }
  glm::vec3 high() const { return center + extent; }
  glm::vec3 size() const { return extent * 2.0f; }
  bool empty() const { return extent.x < 0; }

  void Grow(const Bounds& other) {
    if (other.empty()) return;
    *this = empty() ? other : Between(glm::min(low(), other.low()), glm::max(high(), other.high()));
  }
  void Grow(const glm::vec3& point) { Grow(Bounds{point, glm::vec3(0)}); }
  /// The axis-aligned box around this one, after `matrix` has moved, rotated and scaled this one.
  Bounds Transformed(const glm::mat4& matrix) const {
    if (empty()) return *this;
    const glm::mat3 axes(matrix);
    return {glm::vec3(matrix * glm::vec4(center, 1)),
            glm::abs(axes[0]) * extent.x + glm::abs(axes[1]) * extent.y + glm::abs(axes[2]) * extent.z};
  }
};

}  // namespace play
