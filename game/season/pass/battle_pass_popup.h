#pragma once

#include <optional>

#include "engine/core/global.h"

namespace play {

/// The season's pass: "BattlePassPopup", which has no layout yet.
struct BattlePassPopup {
  static inline Global<std::optional<int>> SpShowIdx;  // the tier that it scrolls to when it is shown next
};

}  // namespace play
