#pragma once

#include "engine/core/global.h"

namespace play {

/// Where power-ups are improved: "UpgradesUI_shop".
struct UpgradeScreen {
  static inline Global<bool> IsShowed;
};

}  // namespace play
