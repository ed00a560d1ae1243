#pragma once

#include <glm/vec3.hpp>

namespace play {

/// How the world curves away in front of a camera. Positions are relative to the camera.
struct Bend {
  glm::vec3 forward{0, 0, 1};  // horizontal, like `right`
  glm::vec3 right{1, 0, 0};
  float shiftRight = 0, shiftUp = 0;  // how far the bend moves a point that is 100 units beyond `start`
  float start = 0;                    // the distance ahead at which the bend begins

  /// The bend that the shader value `_Distort` describes, for a camera with these axes.
  static Bend For(const glm::vec3& forward, const glm::vec3& up);

  glm::vec3 OffsetAt(const glm::vec3& position) const;  // how far the bend moves a point; works for bent points, too
  float FactorAt(float distance) const;                 // the factor for both shifts, at this distance ahead
};

}  // namespace play
