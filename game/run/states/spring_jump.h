#pragma once

#include "engine/core/event.h"
#include "game/run/states/character_state.h"

namespace play {

/// Bounces high on a pogo stick. Until that is built, nothing starts it.
class SpringJump : public CharacterState {
 public:
  COMPONENT(SpringJump)
  static SpringJump* Instance();
  bool PauseActiveModifiers() const override { return true; }

  bool isActive = false;
  bool willShowPickup = false;
  Event<> OnStart, OnHangtime, OnStop;
};

}  // namespace play
