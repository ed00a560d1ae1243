#pragma once

#include "engine/core/event.h"
#include "engine/core/global.h"
#include "game/data/character_type.h"

namespace play {

/// A character in one of his outfits; 0 is his first.
struct DressedCharacter {
  CharacterType type = CharacterType::courier;
  int outfit = 0;
  bool operator==(const DressedCharacter&) const = default;

  static DressedCharacter Current();  // who runs next
  bool IsOwned() const;               // both of them; a free outfit comes with its character
};

/// Chooses and buys characters for the screens that offer them, and tells those screens of it.
struct CharacterScreenManager {
  static inline Global<DressedCharacter> shown;  // on the character screen

  static int GetLastSelectedThemeForCharacterType(CharacterType type);  // 0 when there is no such outfit
  static void SelectCharacter(CharacterType type, int themeIndex);      // refuses what isn't owned
  static inline Global<Event<>> onCharacterSelected;

  static void PurchaseCharacter(CharacterType type, int themeIndex);  // ignored until the last one is answered
  static void FreePurchaseCharacter();  // the next success counts, though nothing was bought here
  // PurchaseHandler's answers
  static void CharacterPurchaseSuccessful(CharacterType type, int themeIndex, bool queueChest);
  static void CharacterPurchaseFailure();

  static void OnCharacterUnlocked(CharacterType type, int themeIndex);  // selects him, if a screen listens
  static inline Global<Event<CharacterType, int>> onCharacterUnlocked;
};

}  // namespace play
