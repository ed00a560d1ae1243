#include "game/run/states/mine_bound_jump.h"

#include "engine/core/fields.h"
#include "engine/core/the_one.h"

namespace play {

DEFINE(MineBoundJump)

MineBoundJump* MineBoundJump::Instance() { return TheOne<MineBoundJump>(); }

}  // namespace play
