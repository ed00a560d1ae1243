#pragma once

#include "engine/core/event.h"
#include "game/run/states/character_state.h"

namespace play {

/// Dashes ahead from a fast strip. Until that is built, nothing starts it.
class SpeedUp : public CharacterState {
 public:
  COMPONENT(SpeedUp)
  static SpeedUp* Instance();

  Event<> OnStart, OnStop;
};

}  // namespace play
