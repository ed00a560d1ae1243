/*
 * Holds the DEFINE of TraversingCity and gets its instance from TheOne.
 */
#include "game/run/states/traversingcity.h"

#include "engine/core/fields.h"
#include "game/run/theone.h"

namespace play {

DEFINE(TraversingCity)

TraversingCity* TraversingCity::Instance() { return TheOne<TraversingCity>(); }

}  // namespace play
