#pragma once

#include "engine/core/enumeration.h"

namespace play {

/// How rare a character or a board is. This only changes how its name is shown.
ENUMERATION(Quality, None = 0, role_S, role_A, role_B, role_C)

}  // namespace play
