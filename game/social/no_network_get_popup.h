#pragma once

#include "engine/core/global.h"

namespace play {

/// Asks the player to connect before something can be fetched.
struct NoNetworkGetPopup {
  struct Answer {
    bool ToConnect = true;  // false: he declined, and the result of a run gives way to the menu
  };
  static inline Global<Answer> answer;
};

}  // namespace play
