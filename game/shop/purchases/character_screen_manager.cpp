/*
 * Checks ownership before a character is selected, and guards purchases with one flag.
 * PurchaseCharacter raises the flag and hands over to PurchaseHandler, whose answer lowers it
 * again. A success then selects the character, plays the unlock animation and saves.
 */
#include "game/shop/purchases/character_screen_manager.h"

#include "engine/core/log.h"
#include "game/data/character_themes.h"
#include "game/profile/player_info.h"
#include "game/profile/save_together.h"
#include "game/run/game.h"
#include "game/run/world.h"
#include "game/shop/purchases/purchase_handler.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

namespace {

// One flag for all characters. Until a success or a failure is reported, further calls of
// PurchaseCharacter do nothing.
Global<bool> purchaseInProgress;

PlayerInfo& Player() { return PlayerInfo::Instance(); }

}  // namespace

DressedCharacter DressedCharacter::Current() {
  return {static_cast<CharacterType>(Player().currentCharacter()), Player().currentThemeIndex()};
}

bool DressedCharacter::IsOwned() const {
  const CharacterTheme* theme = CharacterThemes::GetThemeForCharacter(type, outfit);
  // The theme may be null if the outfit doesn't exist; then only an explicit unlock counts.
  return Player().IsCollectionComplete(type) && (Player().IsThemeUnlockedForCharacter(type, outfit) ||
                                                 (theme && theme->unlockType == CharacterUnlockType::free));
}

// ---- choosing

int CharacterScreenManager::GetLastSelectedThemeForCharacterType(CharacterType type) {
  const int outfit = Player().GetIndexForLastSelectedTheme(type);
  return CharacterThemes::GetThemeForCharacter(type, outfit) ? outfit : 0;
}

void CharacterScreenManager::SelectCharacter(CharacterType type, int themeIndex) {
  if (!DressedCharacter{type, themeIndex}.IsOwned())
    return LogWarning("Trying to select a character or theme we don't currently own.");
  Game::ChooseCharacter(type, themeIndex);
  (*onCharacterSelected)();
}

void CharacterScreenManager::OnCharacterUnlocked(CharacterType type, int themeIndex) {
  // Without a listener the character isn't selected either, so the player keeps the current one.
  if (onCharacterUnlocked->empty()) return;
  if (!InSpecialMode()) SelectCharacter(type, themeIndex);  // in a special mode, it was bought for the team
  (*onCharacterUnlocked)(type, themeIndex);
}

// ---- buying

void CharacterScreenManager::PurchaseCharacter(CharacterType type, int themeIndex) {
  // The flag is raised before the handler is called, because a success that arrives while it is
  // down is ignored.
  if (std::exchange(*purchaseInProgress, true)) return;
  PurchaseHandler::PurchaseCharacter(type, themeIndex, false);
}

void CharacterScreenManager::FreePurchaseCharacter() { *purchaseInProgress = true; }
void CharacterScreenManager::CharacterPurchaseFailure() { *purchaseInProgress = false; }

void CharacterScreenManager::CharacterPurchaseSuccessful(CharacterType type, int themeIndex, bool celebrate) {
  // Lowers the flag and reads its old value in one step, so a success that is reported twice is
  // celebrated only once.
  if (!std::exchange(*purchaseInProgress, false)) return;
  OnCharacterUnlocked(type, themeIndex);
  UIScreenController::Instance().ShowUnlockAnimationForCharacter(type, themeIndex, celebrate, true);
  Player().StatisticsRoles(type, themeIndex);
  SaveTogether();
}

}  // namespace play
