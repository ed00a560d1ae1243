/*
 * Contains just the DEFINE that goes with the FlagObject component.
 */
#include "game/track/flagobject.h"

#include "engine/core/fields.h"

namespace play {

DEFINE(FlagObject)

}  // namespace play
