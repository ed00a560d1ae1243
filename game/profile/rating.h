#pragma once

#include "game/profile/preference.h"

namespace play {

/// The player's answer to whether they like the game. Until the first answer, the preference doesn't exist.
struct Rating {
  static constexpr Preference answer{"LIKEOURGAME"};
  static constexpr int liked = 0;           // likes the game, but hasn't been to the store
  static constexpr int neverAskAgain = -1;  // has been to the store, or doesn't like the game
};

}  // namespace play
