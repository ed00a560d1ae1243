#pragma once

#include "engine/core/enumeration.h"

namespace play {

/// Where runs take place: in the cities, or in the world of a special mode, whose scene and track have the same name.
ENUMERATION(World, Cities, CrazyRunner, TeamWork)

/// The world in which the player is. On the way from the cities to a special mode, or back, this is the old world until
/// the new one has loaded. On the way from one special mode to the other, it is already the new one.
World CurrentWorld();
inline bool InSpecialMode() { return CurrentWorld() != World::Cities; }

}  // namespace play
