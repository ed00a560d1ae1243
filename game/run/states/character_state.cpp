#include "game/run/states/character_state.h"

#include "engine/core/fields.h"

namespace play {

DEFINE(CharacterState)

Routine CharacterState::Begin() { co_await NextFrame(); }

}  // namespace play
