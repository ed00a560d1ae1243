#pragma once

#include "engine/core/global.h"

namespace play {

/// The popup about a new version of the game.
struct NewUpdatePopup {
  static inline Global<bool> ShowUpdate;  // it offers the new version; else it rewards having it
};

}  // namespace play
