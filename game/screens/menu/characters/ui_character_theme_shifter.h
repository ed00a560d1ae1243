#pragma once

#include <string>
#include <vector>

#include "engine/core/component.h"
#include "engine/core/event.h"
#include "game/shop/purchases/character_screen_manager.h"

namespace play {

class Sprite;
class UICharacterThemeShifter;

/// One outfit in the column.
class CharacterThemeButton : public Component {
 public:
  COMPONENT(CharacterThemeButton, column, background, icon, locked, selected)
  Ref<UICharacterThemeShifter> column;  // is notified of taps, even of those on a copy of this button
  Ref<Sprite> background, icon;
  Ref<Object> locked;
  Ref<Object> selected;  // the check mark of the outfit in use
  int index = 0;         // the outfit's index in the table

  void Show(DressedCharacter dressed, const std::string& backgroundSprite, const std::string& iconSprite);
  void Clicked() override;
};

/// The column of a character's outfits: the first one, and up to three more in the order of their `uiPriority`. The
/// last button always stays next to the figure's legs, and the column grows upwards from there, because some figures
/// carry something above their heads.
class UICharacterThemeShifter : public Component {
 public:
  COMPONENT(UICharacterThemeShifter, CharThemeBtn, selectedMarker, bg)
  std::vector<Ref<CharacterThemeButton>> CharThemeBtn;  // from the top
  Ref<Object> selectedMarker;                           // frames the outfit that is shown
  Ref<Sprite> bg;                                       // as high as the buttons in use

  Event<int> onThemeButtonPressed;  // with the outfit, owned or not

  /// Takes the padlocks and check marks from the profile. Hides the column if the character has only one outfit.
  void Show(DressedCharacter shown);
  Object& Instantiate();  // a working copy of the second button, for the pointing finger
};

}  // namespace play
