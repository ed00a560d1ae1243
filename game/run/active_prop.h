#pragma once

#include "game/data/prop_type.h"

namespace play {

/// The timer of a running power-up. The power-up itself, the run's screen and GameStats share it.
struct ActiveProp {
  PropType type = PropType::_notset;
  float timeLeft = 0;        // seconds; at 0 the power-up ends
  double timeActivated = 0;  // game time
};

}  // namespace play
