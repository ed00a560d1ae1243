#pragma once

#include <span>
#include <vector>

#include "engine/core/enumeration.h"
#include "game/data/character_type.h"

namespace play {

enum class LanguageKey : int;

/// What a bond between characters improves. The value is also the number of the bond, counted from 1.
ENUMERATION(EntanglementAbility, BoardBoost = 1, GemReviveBoost, CoinBoost, ScoreBoost)

/// A bond between a group of characters. Once it is active, the player keeps its boost forever. A complete bond becomes
/// active when the next character is celebrated, or when the player looks at the bond's page.
struct CharactersEntanglement {
  LanguageKey Ename, EDescription;  // the description has a placeholder for the value
  EntanglementAbility EAbility;
  int EAbilityValue;  // in percent; for GemReviveBoost, a number of keys
  std::vector<CharacterType> characterType;
};

/// The four bonds, and which of them are active.
struct CharactersEntanglementController {
  static constexpr int unlocklevel = 8;  // the player's level from which celebrations activate bonds

  static std::span<const CharactersEntanglement> charactersEntanglements();
  static const CharactersEntanglement& GetEntanglement(EntanglementAbility ability);
  static bool GetCharacterUnlock(EntanglementAbility ability);    // the player owns all characters of the bond
  static bool GetEntanglementValue(EntanglementAbility ability);  // the bond is active
  static int GetAbilityValue(EntanglementAbility ability) { return GetEntanglement(ability).EAbilityValue; }
  static int Bonus(EntanglementAbility ability) { return GetEntanglementValue(ability) ? GetAbilityValue(ability) : 0; }

  /// Activates the first bond that is complete but inactive, and shows it in a popup. Returns false if there is none.
  static bool SetEntanglement();
  /// Activates the bond, even if it isn't complete. Returns false if it was already active.
  static bool SetOneEntanglement(EntanglementAbility ability);
};

}  // namespace play
