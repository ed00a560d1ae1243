#pragma once

#include <glm/vec3.hpp>
#include <limits>
#include <vector>

namespace play {

class Collider;

/// What a ray has hit; false if it hit nothing.
struct RayHit {
  Collider* collider = nullptr;
  glm::vec3 point{0};
  float distance = 0;
  explicit operator bool() const { return collider != nullptr; }
};

/// Finds what a ray hits. All moves up to the call are taken into account.
class Physics {
 public:
  static constexpr float endless = std::numeric_limits<float>::infinity();
  static constexpr unsigned allLayers = ~0u;  // a bit for each layer

  /// The nearest solid collider. The ray ignores triggers, and colliders in which it begins.
  static RayHit Raycast(const glm::vec3& from, const glm::vec3& direction, float length = endless,
                        unsigned layers = allLayers);
  /// Everything that the ray hits, including triggers, sorted by distance and then by creation. The ray ignores
  /// colliders in which it begins.
  static std::vector<RayHit> RaycastAll(const glm::vec3& from, const glm::vec3& direction, float length = endless,
                                        unsigned layers = allLayers);
};

}  // namespace play
