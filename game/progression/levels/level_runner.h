#pragma once

#include "game/data/character_type.h"

namespace play {

/// The character that the screens of a level-up show.
struct LevelRunner {
  CharacterType type = CharacterType::courier;
  int level = 0;  // from which it can be had

  /// The one that this level unlocks, else the next one to come, else the last of all.
  static LevelRunner Of(int level);
};

}  // namespace play
