#pragma once

#include <glm/vec3.hpp>

#include "engine/core/component.h"

namespace play {

/// An upright capsule that walks: stopped by solid colliders whose layers meet its own, it slides along walls,
/// climbs steps and ramps and stands on the ground. It takes part in no contacts; triggers beside it do.
class CharacterController : public Component {
 public:
  COMPONENT(CharacterController, center, radius, height, stepHeight, slopeLimit, collides)
  glm::vec3 center{0};
  float radius = 0.5f;
  float height = 2;       // with both caps; lower than twice the radius it gets thinner
  float stepHeight = 1;   // climbed from the ground without losing way
  float slopeLimit = 50;  // degrees; steeper things are walls
  bool collides = true;   // else it passes through everything

  /// First forward and sideways, then up or down, never lower than asked. What has moved into it pushes it out before.
  /// The object's position can be set at any time; the next call starts there. A way of length 0 changes nothing.
  void Move(const glm::vec3& way);
  bool Grounded() const { return grounded_; }  // whether the last way down ended on something it can stand on

 private:
  bool grounded_ = false;
};

}  // namespace play
