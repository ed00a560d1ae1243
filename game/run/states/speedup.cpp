/*
 * Gives access to the single SpeedUp, which TheOne looks up.
 */
#include "game/run/states/speedup.h"

#include "engine/core/fields.h"
#include "game/run/theone.h"

namespace play {

DEFINE(SpeedUp)

SpeedUp* SpeedUp::Instance() { return TheOne<SpeedUp>(); }

}  // namespace play
