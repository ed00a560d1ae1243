#pragma once

#include <glm/vec3.hpp>

#include "engine/core/component.h"

namespace play {

/// Keeps its object at its target's height and distance. Is off at first and goes home when it is switched off.
class FollowZ : public Component {
 public:
  COMPONENT(FollowZ, target, YOffset, zOffset)
  Ref<Object> target;
  float YOffset = 20, zOffset = 0;

  void Created() override;
  void LateStep() override;
  void Disabled() override;

 private:
  glm::vec3 home_{0};
};

}  // namespace play
