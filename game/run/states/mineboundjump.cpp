/*
 * Gives access to the single MineBoundJump, which TheOne looks up.
 */
#include "game/run/states/mineboundjump.h"

#include "engine/core/fields.h"
#include "game/run/theone.h"

namespace play {

DEFINE(MineBoundJump)

MineBoundJump* MineBoundJump::Instance() { return TheOne<MineBoundJump>(); }

}  // namespace play
