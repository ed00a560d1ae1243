#pragma once

#include "game/data/character_type.h"
#include "game/season/campaigns/collect_upgrade_manager.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

/// What the character screen and its buttons tell each other.
struct CharacterScreenManager {
  static void OnCharacterUnlocked(CharacterType, int /*themeIndex*/) {}  // the screen, if it is open, selects it

  static inline Global<std::optional<CollectUpgradeManager::Pack>> Pack;  // whose tokens buy the character on show
  // PurchaseHandler's answers
  static void CharacterPurchaseSuccessful(CharacterType type, int themeIndex, bool queueChest) {
    OnCharacterUnlocked(type, themeIndex);
    UIScreenController::Instance().ShowUnlockAnimationForCharacter(type, themeIndex, queueChest, true);
  }
  static void CharacterPurchaseFailure() {}
};

}  // namespace play
