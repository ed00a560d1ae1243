#pragma once

#include "engine/core/enumeration.h"

namespace play {

/// What an event offers at the moment. Time: the next tier waits for its day. Finish: the season is over. No_online: no
/// season is known. FinishGetALL: all rewards are claimed.
ENUMERATION(EventButtonState, Normal = 0, GetReward, Time, Finish, No_online, FinishGetALL)

}  // namespace play
