#pragma once

#include <glm/vec3.hpp>

namespace play {

/// How the world bends away ahead of a camera. Places are relative to the camera.
struct Bend {
  glm::vec3 ahead{0, 0, 1};  // level
  glm::vec3 aside{1, 0, 0};
  float right = 0, up = 0;  // a hundred units after its start
  float start = 0;

  /// As `_Distort` says, for a camera that looks along `forward` with its head toward `up`.
  static Bend For(const glm::vec3& forward, const glm::vec3& up);

  glm::vec3 At(const glm::vec3& place) const;  // by how much it is moved; the same for a place that has been moved
  float Share(float ahead) const;              // of that, at this distance ahead
};

}  // namespace play
