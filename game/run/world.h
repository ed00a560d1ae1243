#pragma once

#include "engine/core/enumeration.h"

namespace play {

/// Where runs take place. Each special mode has a world of its own, whose scene and track are called like it.
ENUMERATION(World, Cities, CrazyRunner, TeamWork)

/// Which mode is on. On the way to another world it is still the one that is being left.
World CurrentWorld();
inline bool InSpecialMode() { return CurrentWorld() != World::Cities; }

}  // namespace play
