#include "game/run/states/bound_jump.h"

#include "engine/core/fields.h"
#include "engine/core/the_one.h"

namespace play {

DEFINE(BoundJump)

BoundJump* BoundJump::Instance() { return TheOne<BoundJump>(); }

}  // namespace play
