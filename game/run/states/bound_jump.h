#pragma once

#include <glm/vec3.hpp>

#include "engine/core/event.h"
#include "game/run/states/character_state.h"

namespace play {

/// Jumps far from a launch pad. Until that is built, nothing starts it.
class BoundJump : public CharacterState {
 public:
  COMPONENT(BoundJump)
  static BoundJump* Instance();
  bool PauseActiveModifiers() const override { return true; }

  void SetBoundJumpData(float /*jumpHeight*/, float /*jumpDistance*/, float /*totalDistance*/,
                        const glm::vec3& /*position*/) {}
  Event<> OnStart, OnStop;
};

}  // namespace play
