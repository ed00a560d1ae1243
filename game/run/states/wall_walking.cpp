#include "game/run/states/wall_walking.h"

#include "engine/core/fields.h"
#include "engine/core/the_one.h"

namespace play {

DEFINE(WallWalking)

WallWalking* WallWalking::Instance() { return TheOne<WallWalking>(); }

}  // namespace play
