#pragma once

#include <glm/mat3x3.hpp>
#include <glm/mat4x4.hpp>
#include <glm/vec3.hpp>
#include <optional>

namespace play {

/// The shape of any collider: a box with rounded edges, in the world. Without a radius it is a box, without a core a
/// sphere. If the core is a line, it is a capsule.
struct Shape {
  glm::dvec3 center{0};
  glm::dvec3 halfExtents{0};  // of the core, along `axes`
  double radius = 0;          // around the core
  glm::dmat3 axes{1};
  bool rotated = false;  // false: `axes` are the world's
  bool empty = true;     // has no size, and touches nothing

  Shape() = default;
  /// The centre, half extents and radius are in the object's space.
  Shape(const glm::mat4& object, const glm::vec3& localCenter, const glm::vec3& localHalfExtents, float localRadius);

  glm::dvec3 Extent() const;  // half the size of the axis-aligned box around it
  Shape MovedTo(const glm::dvec3& position) const {
    Shape moved = *this;
    moved.center = position;
    return moved;
  }
};

/// The distance between two shapes, or below 0 the depth of their overlap. `normal` is the direction in which the first
/// shape gets away from the second one soonest.
struct Gap {
  double distance = 0;
  glm::dvec3 normal{0, 1, 0};
};
Gap GapBetween(const Shape& one, const Shape& other);

/// Where a moving shape gets as near as `distance` to a shape that stands still.
struct SweepHit {
  double fraction = 0;         // of the motion, from 0 to 1
  glm::dvec3 normal{0, 1, 0};  // points away from the shape that stands still
};
/// Returns nullopt if it never gets that near, or if it starts that near and doesn't get any nearer.
std::optional<SweepHit> SweepTest(const Shape& moving, const glm::dvec3& motion, const Shape& still, double distance);

}  // namespace play
