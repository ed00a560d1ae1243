#pragma once

#include "game/profile/remembered.h"

namespace play {

/// What the makers' other games offer. Nothing yet.
struct PomotionInfoHelper {
  static bool IsShowing() { return false; }  // there is something to show

  static constexpr Remembered HasPomotionInfoPopup{"HasPomotionInfoPopup"};  // 1: shown today
};

}  // namespace play
