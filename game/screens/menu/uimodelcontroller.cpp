/*
 * Stores who runs next in the player's profile: first the character, as an integer, then the
 * theme.
 */
#include "game/screens/menu/uimodelcontroller.h"

#include "game/profile/playerinfo.h"

namespace play {

void UIModelController::SelectCharacterForPlay(CharacterType type, int themeIndex) {
  PlayerInfo& player = PlayerInfo::Instance();
  player.currentCharacter.Set(static_cast<int>(type));
  player.SetCurrentThemeIndex(themeIndex);
}

}  // namespace play
