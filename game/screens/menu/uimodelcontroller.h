#pragma once

#include "game/data/charactertype.h"

namespace play {

/// The models on the menu's stage, and who runs next.
struct UIModelController {
  static void SelectCharacterForPlay(CharacterType type, int themeIndex);
};

}  // namespace play
