#pragma once

#include "game/data/prop_type.h"

namespace play {

/// A power-up that is running; who started it, the run's screen and the statistics share it.
struct ActiveProp {
  PropType type = PropType::_notset;
  float timeLeft = 0;        // seconds; the power-up ends itself when there are none
  double timeActivated = 0;  // game time
};

}  // namespace play
