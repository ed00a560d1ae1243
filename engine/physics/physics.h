#pragma once

#include <glm/vec3.hpp>
#include <limits>
#include <vector>

namespace play {

class Collider;

/// What a ray has met; false when it met nothing.
struct RayHit {
  Collider* collider = nullptr;
  glm::vec3 point{0};
  float distance = 0;
  explicit operator bool() const { return collider != nullptr; }
};

/// Questions about what lies where, answered for all that has been moved up to now.
class Physics {
 public:
  static constexpr float endless = std::numeric_limits<float>::infinity();
  static constexpr unsigned allLayers = ~0u;  // a bit for each layer

  /// The nearest solid collider. Triggers and shapes in which the ray begins aren't hit.
  static RayHit Ray(const glm::vec3& from, const glm::vec3& direction, float length = endless,
                    unsigned layers = allLayers);
  /// Everything on the way, triggers too, by distance; what is equally far by creation.
  static std::vector<RayHit> RayAll(const glm::vec3& from, const glm::vec3& direction, float length = endless,
                                    unsigned layers = allLayers);
};

}  // namespace play
