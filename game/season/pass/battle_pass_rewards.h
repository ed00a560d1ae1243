#pragma once

#include "game/data/character_type.h"

namespace play {

/// Pays and sells the tiers of the season's pass. Each call first checks that it is allowed, so a second tap changes
/// nothing.
struct BattlePassRewards {
  static void ClaimTier(int tier);  // a fixed tier
  static void ClaimLoopTier();      // the next loop tier; its chest opens after the popup of its first reward

  static constexpr int keysForSkip = 10;
  static bool CanSkip();  // the tier that is being filled is a fixed one, and its day has come
  static bool Skip();     // buys as many points as the tier needs; false if nothing was bought

  /// Gives the player a runner of the season and selects it. Its celebration waits until the open popups have closed.
  static void GiveRunner(CharacterType type);
};

}  // namespace play
