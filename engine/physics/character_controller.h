#pragma once

#include <glm/vec3.hpp>

#include "engine/core/component.h"

namespace play {

/// An upright capsule that walks. It slides along walls, climbs steps and ramps, and stands on the ground. Solid
/// colliders stop it if their layers collide. It makes no contacts: for these, its object needs a trigger.
class CharacterController : public Component {
 public:
  COMPONENT(CharacterController, center, radius, height, stepHeight, slopeLimit, collides)
  glm::vec3 center{0};
  float radius = 0.5f;
  float height = 2;       // with both caps; if it is less than twice the radius, the capsule gets thinner
  float stepHeight = 1;   // the highest step that it climbs without slowing down
  float slopeLimit = 50;  // degrees; steeper things are walls
  bool collides = true;   // false: it passes through everything

  /// Moves by `motion`: first forward and sideways, then up or down, and never lower than `motion` says. Anything that
  /// has moved into the capsule first pushes the capsule out. You can set the object's position at any time; the next
  /// call starts there. If `motion` is 0, nothing happens.
  void Move(const glm::vec3& motion);
  bool Grounded() const { return grounded_; }  // the last move ended on something that it can stand on

 private:
  bool grounded_ = false;
};

}  // namespace play
