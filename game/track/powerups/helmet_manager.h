#pragma once

#include "game/data/helm_type.h"

namespace play {

/// Which boards the player owns and rides.
struct HelmetManager {
  static bool isHelmetUnlocked(HelmType type);
};

}  // namespace play
