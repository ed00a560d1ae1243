/*
 * Computes a sideways and vertical shift that grows with the square of the distance ahead. It is
 * perpendicular to `forward`, so a bent point keeps its distance and gets the same offset.
 */
#include "engine/draw/bend.h"

#include <algorithm>
#include <glm/geometric.hpp>

#include "engine/draw/shader_values.h"

namespace play {

Bend Bend::For(const glm::vec3& forward, const glm::vec3& up) {
  static const int distort = ShaderValueId("_Distort");
  Bend bend;
  glm::vec3 level(forward.x, 0, forward.z);
  // Looking down, `up` points ahead; looking up, it points back, hence the sign.
  if (glm::dot(level, level) < 1e-6f)
    level = glm::vec3(up.x, 0, up.z) * (forward.y < 0 ? 1.0f : -1.0f);  // the camera looks straight down or up
  if (glm::dot(level, level) > 0) bend.forward = glm::normalize(level);
  bend.right = {bend.forward.z, 0, -bend.forward.x};
  const glm::vec4 values = globalShaderValues->Vector(distort);
  bend.shiftRight = values.x;
  bend.shiftUp = values.y;
  bend.start = values.z;
  return bend;
}

float Bend::FactorAt(float distance) const {
  // With `start` 50, a distance of 250 gives 2 * 2 = 4.
  const float beyond = std::max(distance - start, 0.0f) / 100;
  return beyond * beyond;
}

glm::vec3 Bend::OffsetAt(const glm::vec3& position) const {
  return (right * shiftRight + glm::vec3(0, shiftUp, 0)) * FactorAt(glm::dot(position, forward));
}

}  // namespace play
