/*
 * Gives access to the one BoundJump through TheOne.
 */
#include "game/run/states/boundjump.h"

#include "engine/core/fields.h"
#include "game/run/theone.h"

namespace play {

DEFINE(BoundJump)

BoundJump* BoundJump::Instance() { return TheOne<BoundJump>(); }

}  // namespace play
