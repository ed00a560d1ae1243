#pragma once

#include "game/run/states/character_state.h"

namespace play {

/// Passes through a portal into another city. Until that is built, nothing starts it.
class TraversingCity : public CharacterState {
 public:
  COMPONENT(TraversingCity)
  static TraversingCity* Instance();
};

}  // namespace play
