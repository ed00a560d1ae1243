#pragma once

#include <glm/vec3.hpp>

#include "engine/core/event.h"
#include "game/run/states/character_state.h"

namespace play {

/// Jumps from a broken rail of the mine to the next. Until that is built, nothing starts it.
class MineBoundJump : public CharacterState {
 public:
  COMPONENT(MineBoundJump)
  static MineBoundJump* Instance();
  bool PauseActiveModifiers() const override { return true; }

  void SetBoundJumpData(float /*jumpHeight*/, float /*jumpDistance*/, float /*totalDistance*/,
                        const glm::vec3& /*position*/, bool /*isOutCtl*/, float /*curSpeed*/, Object* /*endPos*/) {}
  Event<> OnMineBoundStart, OnMineBoundStop;
};

}  // namespace play
