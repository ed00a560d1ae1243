/*
 * Gives access to the single SpringJump, which TheOne looks up.
 */
#include "game/run/states/springjump.h"

#include "engine/core/fields.h"
#include "game/run/theone.h"

namespace play {

DEFINE(SpringJump)

SpringJump* SpringJump::Instance() { return TheOne<SpringJump>(); }

}  // namespace play
