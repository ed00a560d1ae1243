#pragma once

#include <glm/mat3x3.hpp>
#include <glm/mat4x4.hpp>
#include <glm/vec3.hpp>
#include <optional>

namespace play {

/// A box with rounded edges in the world: with no radius a box, with no core a ball, with a core that is a line a
/// capsule.
struct Shape {
  glm::dvec3 center{0};
  glm::dvec3 half{0};  // of the core, along its axes
  double radius = 0;   // around the core
  glm::dmat3 axes{1};
  bool turned = false;  // else its axes are the world's
  bool empty = true;    // touches nothing

  /// The given core and radius in the space of an object.
  Shape() = default;
  Shape(const glm::mat4& object, const glm::vec3& center, const glm::vec3& half, float radius);

  glm::dvec3 Reach() const;  // half the size of the box around it
  Shape At(const glm::dvec3& place) const {
    Shape moved = *this;
    moved.center = place;
    return moved;
  }
};

/// How far two shapes are apart, below 0 how deep they are in each other, and the shortest way apart for the first.
struct Gap {
  double distance = 0;
  glm::dvec3 normal{0, 1, 0};
};
Gap GapBetween(const Shape& one, const Shape& other);

/// Where a moving shape comes as near as `distance` to one that stands still.
struct Meeting {
  double share = 0;            // of the way
  glm::dvec3 normal{0, 1, 0};  // from the one that stands still
};
/// None when it never does, and when it is that near at the start and doesn't come any nearer.
std::optional<Meeting> Meet(const Shape& moving, const glm::dvec3& way, const Shape& still, double distance);

}  // namespace play
