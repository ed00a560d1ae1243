#pragma once

#include "game/data/character_type.h"

namespace play {

/// What the character screen and its buttons tell each other.
struct CharacterScreenManager {
  static void OnCharacterUnlocked(CharacterType, int /*themeIndex*/) {}  // the screen, if it is open, selects it
};

}  // namespace play
