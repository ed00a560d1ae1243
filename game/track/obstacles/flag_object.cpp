/*
 * Defines a component without state or behaviour; its presence is the mark.
 */
#include "game/track/obstacles/flag_object.h"

#include "engine/core/fields.h"

namespace play {

DEFINE(FlagObject)

}  // namespace play
