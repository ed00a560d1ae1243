#include "game/run/states/spring_jump.h"

#include "engine/core/fields.h"
#include "engine/core/the_one.h"

namespace play {

DEFINE(SpringJump)

SpringJump* SpringJump::Instance() { return TheOne<SpringJump>(); }

}  // namespace play
