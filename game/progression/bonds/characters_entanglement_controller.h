#pragma once

#include <span>
#include <vector>

#include "engine/core/enumeration.h"
#include "game/data/character_type.h"

namespace play {

enum class LanguageKey : int;

/// What a bond between characters improves. Bond n, counted from 1, has the ability of that value.
ENUMERATION(EntanglementAbility, BoardBoost = 1, GemReviveBoost, CoinBoost, ScoreBoost)

/// A bond: whoever owns all characters of its group gets its boost for good.
struct CharactersEntanglement {
  LanguageKey Ename, EDescription;  // the description has a place for the value
  EntanglementAbility EAbility;
  int EAbilityValue;  // percent; keys for the revive
  std::vector<CharacterType> characterType;
};

/// The four bonds, and which of them are active.
struct CharactersEntanglementController {
  static constexpr int unlocklevel = 8;  // of the player, from which bonds become active

  static std::span<const CharactersEntanglement> charactersEntanglements();
  static const CharactersEntanglement& GetEntanglement(EntanglementAbility ability);
  static bool GetCharacterUnlock(EntanglementAbility ability);    // the player owns all its members
  static bool GetEntanglementValue(EntanglementAbility ability);  // it is active
  static int GetAbilityValue(EntanglementAbility ability) { return GetEntanglement(ability).EAbilityValue; }
  static int Bonus(EntanglementAbility ability) { return GetEntanglementValue(ability) ? GetAbilityValue(ability) : 0; }

  /// Activates the first bond that is complete and inactive, and shows it in its popup. False when there is none.
  static bool SetEntanglement();
  /// Activates it, complete or not. False when it was active.
  static bool SetOneEntanglement(EntanglementAbility ability);
};

}  // namespace play
