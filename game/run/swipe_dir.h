/*
 * Names the four directions of a swipe, and None for no swipe.
 */
#pragma once

#include "engine/core/enumeration.h"

namespace play {

ENUMERATION(SwipeDir, Up = 0, Down, Left, Right, None)

}  // namespace play
