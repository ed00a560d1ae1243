#include "game/run/states/traversing_city.h"

#include "engine/core/fields.h"
#include "engine/core/the_one.h"

namespace play {

DEFINE(TraversingCity)

TraversingCity* TraversingCity::Instance() { return TheOne<TraversingCity>(); }

}  // namespace play
