#pragma once

#include <glm/vec3.hpp>

#include "engine/core/component.h"

namespace play {

/// Moves its object up, down and forward with a target, but never sideways. It is disabled at first. When it is
/// disabled again, the object returns to its initial position.
class FollowZ : public Component {
 public:
  COMPONENT(FollowZ, target, YOffset, zOffset)
  Ref<Object> target;
  float YOffset = 20, zOffset = 0;

  void Created() override;
  void LateStep() override;
  void Disabled() override;

 private:
  glm::vec3 initialPosition_{0};
};

}  // namespace play
