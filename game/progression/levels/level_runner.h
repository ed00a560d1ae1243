#pragma once

#include "game/data/character_type.h"

namespace play {

/// The character that the screens of a level-up show.
struct LevelRunner {
  CharacterType type = CharacterType::courier;
  int level = 0;  // the level that unlocks the character

  /// Returns the character that this level unlocks, or else the next one to be unlocked, or else the last of all.
  static LevelRunner Of(int level);
};

}  // namespace play
