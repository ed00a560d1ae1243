#pragma once

#include <array>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>

#include "engine/core/component.h"

namespace play {

/// The light and the air of a place: one sun through a soft ramp, and how far one sees. One on a camera's own object
/// holds for that camera alone, else the one switched on last holds for all.
class Light : public Component {
 public:
  COMPONENT(Light, direction, ramp, crease, fog, zenith)
  glm::vec3 direction{-0.62f, 0.66f, -0.42f};  // towards the sun
  std::array<glm::vec4, 4> ramp{glm::vec4(1), glm::vec4(1), glm::vec4(1),
                                glm::vec4(1)};  // from turned away to facing it
  glm::vec4 crease{1, 1, 1, 1};                 // the tint of closed corners
  glm::vec2 fog{150, 700};                      // where it begins, and where all has melted into the sky
  glm::vec4 zenith{1, 1, 1, 1};                 // factor for the top colour of the sky overhead

  void Enabled() override;
  void Disabled() override;

  static const Light& For(const Component& camera);
};

}  // namespace play
