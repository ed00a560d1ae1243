#pragma once

#include <array>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>

#include "engine/core/component.h"

namespace play {

/// Sunlight and fog. A Light on a camera's own object is only for that camera. Every other camera uses the latest
/// enabled Light that isn't on a camera.
class Light : public Component {
 public:
  COMPONENT(Light, direction, ramp, crease, fog, zenith)
  glm::vec3 direction{-0.62f, 0.66f, -0.42f};  // towards the sun
  std::array<glm::vec4, 4> ramp{glm::vec4(1), glm::vec4(1), glm::vec4(1),
                                glm::vec4(1)};  // light on a surface: from facing away from the sun to facing it
  glm::vec4 crease{1, 1, 1, 1};                 // tint where the baked occlusion is strongest
  glm::vec2 fog{150, 700};                      // distances: where it begins, and where it hides everything
  glm::vec4 zenith{1, 1, 1, 1};                 // the sky's colour overhead, as a factor of its top colour

  void SetToMix(const Light& from, const Light& to, float progress);  // `progress`: 0 is `from`, 1 is `to`

  void Enabled() override;
  void Disabled() override;

  static const Light& For(const Component& camera);
};

}  // namespace play
