#pragma once

#include "engine/core/enumeration.h"

namespace play {

/// Power-ups and consumables. Saves and tables store the names.
ENUMERATION(PropType,
  _notset = 0,
  helmet,                              // a board from the player's stock
  headstart2000,
  scorebooster,
  flypack,                             // the jetpack
  supershoes,
  coinmagnet,
  doubleMultiplier,
  springJump,
  chest,
  letters,
  gem)  // a key on the track

}  // namespace play
