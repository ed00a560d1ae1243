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
  Ref<UICharacterThemeShifter> column;  // hears of its taps, also of those on a copy
  Ref<Sprite> background, icon;
  Ref<Object> locked;
  Ref<Object> selected;  // the tick of the outfit in use
  int index = 0;         // of the outfit, as the table counts

  void Show(DressedCharacter dressed, const std::string& backgroundSprite, const std::string& iconSprite);
  void Clicked() override;
};

/// The column of a character's outfits: his first one, and up to three more in the order of their `uiPriority`. It
/// grows upwards from the last one, beside the legs of a figure: what he carries above his head needs the room there.
class UICharacterThemeShifter : public Component {
 public:
  COMPONENT(UICharacterThemeShifter, CharThemeBtn, selectedMarker, bg)
  std::vector<Ref<CharacterThemeButton>> CharThemeBtn;  // from the top
  Ref<Object> selectedMarker;                           // frames the outfit on show
  Ref<Sprite> bg;                                       // as long as the buttons in use

  Event<int> onThemeButtonPressed;  // with the outfit, owned or not

  /// Locks and ticks are those of the profile. The column is hidden for a character without outfits.
  void Show(DressedCharacter shown);
  Object& Instantiate();  // a working copy of the second button, for the pointing finger
};

}  // namespace play
