#pragma once

#include <glm/vec3.hpp>

namespace play {

/// How the world curves away in front of a camera. Positions are relative to the camera.
struct Bend {
  glm::vec3 ahead{0, 0, 1};  // horizontal
  glm::vec3 aside{1, 0, 0};
  float right = 0, up = 0;  // the shift at 100 units beyond `start`
  float start = 0;

  /// The bend that the shader value `_Distort` describes, for a camera with these axes.
  static Bend For(const glm::vec3& forward, const glm::vec3& up);

  glm::vec3 OffsetAt(const glm::vec3& position) const;  // how far the bend moves a point; works for bent points, too
  float FactorAt(float ahead) const;                    // the factor for `right` and `up`, at this distance ahead
};

}  // namespace play
