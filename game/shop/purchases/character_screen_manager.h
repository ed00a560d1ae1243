#pragma once

#include "engine/core/event.h"
#include "engine/core/global.h"
#include "game/data/character_type.h"

namespace play {

/// A character in one of its outfits; 0 is the first.
struct DressedCharacter {
  CharacterType type = CharacterType::courier;
  int outfit = 0;
  bool operator==(const DressedCharacter&) const = default;

  static DressedCharacter Current();  // the one that runs next
  bool IsOwned() const;               // the character and the outfit; a free outfit comes with its character
};

/// Selects and buys characters for the screens that offer them, and notifies these screens.
struct CharacterScreenManager {
  static inline Global<DressedCharacter> shown;  // the one that the character screen shows

  static int GetLastSelectedThemeForCharacterType(CharacterType type);  // 0 if that outfit doesn't exist
  static void SelectCharacter(CharacterType type, int themeIndex);      // only if both are owned
  static inline Global<Event<>> onCharacterSelected;

  static void PurchaseCharacter(CharacterType type, int themeIndex);  // ignored while another purchase is open
  /// Makes the next call of CharacterPurchaseSuccessful count, although PurchaseCharacter wasn't called.
  static void FreePurchaseCharacter();
  // PurchaseHandler calls one of these when it is asked for a character.
  static void CharacterPurchaseSuccessful(CharacterType type, int themeIndex, bool celebrate);
  static void CharacterPurchaseFailure();

  static void OnCharacterUnlocked(CharacterType type, int themeIndex);  // selects the character, if a screen listens
  static inline Global<Event<CharacterType, int>> onCharacterUnlocked;
};

}  // namespace play
