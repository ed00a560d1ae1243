#pragma once

#include "game/profile/remembered.h"

namespace play {

/// What the player has said when asked whether the game is liked. The preference is missing before the first answer.
struct Rating {
  static constexpr Remembered answer{"LIKEOURGAME"};
  static constexpr int liked = 0;     // but hasn't been to the store
  static constexpr int settled = -1;  // has been there, or has said no: never ask again
};

}  // namespace play
