#pragma once

#include "engine/core/enumeration.h"

namespace play {

/// What a bond between characters improves.
ENUMERATION(EntanglementAbility, BoardBoost = 1, GemReviveBoost, CoinBoost, ScoreBoost)

/// The bonds between characters that the player owns.
struct CharactersEntanglementController {
  static constexpr int unlocklevel = 8;
  static void SetEntanglement() {}                                         // looks which bonds are complete
  static bool GetEntanglementValue(EntanglementAbility) { return false; }  // is it active?
  static int GetAbilityValue(EntanglementAbility) { return 0; }
  static int Bonus(EntanglementAbility ability) { return GetEntanglementValue(ability) ? GetAbilityValue(ability) : 0; }
};

}  // namespace play
