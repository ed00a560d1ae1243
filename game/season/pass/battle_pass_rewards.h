#pragma once

#include "game/data/character_type.h"

namespace play {

/// Pays and sells the tiers of the season's pass. Each call checks its own rule, so a second tap changes nothing.
struct BattlePassRewards {
  static void ClaimTier(int tier);  // a fixed one
  static void ClaimLoopTier();      // its chest follows the popup of its first reward

  static constexpr int keysForSkip = 10;
  static bool CanSkip();  // the tier that is being filled is a fixed one, and its day has come
  static bool Skip();     // buys as many points as that tier needs; false when it has opened the shortage's popup

  /// Gives a runner of the season and makes him the one who runs next. His celebration waits for the open popups.
  static void GiveRunner(CharacterType type);
};

}  // namespace play
