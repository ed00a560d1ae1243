/*
 * Starts the inherited Fly with the speed that the run has at this moment, and passes it both
 * events.
 */
#include "game/run/states/bound_jump.h"

#include "engine/core/fields.h"
#include "engine/core/the_one.h"
#include "game/run/game.h"

namespace play {

DEFINE(BoundJump)

BoundJump* BoundJump::Instance() { return TheOne<BoundJump>(); }

Routine BoundJump::Begin() { return Fly({game_->currentSpeed(), {}, &OnStart, &OnStop}); }

}  // namespace play
