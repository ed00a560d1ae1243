/*
 * Holds the DEFINE of WallWalking and gets its instance from TheOne.
 */
#include "game/run/states/wallwalking.h"

#include "engine/core/fields.h"
#include "game/run/theone.h"

namespace play {

DEFINE(WallWalking)

WallWalking* WallWalking::Instance() { return TheOne<WallWalking>(); }

}  // namespace play
