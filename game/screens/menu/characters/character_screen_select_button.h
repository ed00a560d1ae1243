#pragma once

#include <string>

#include "game/screens/menu/selection/select_button.h"

namespace play {

/// Chooses or buys the character and outfit that CharacterScreenManager has on show, or says how to get them.
class CharacterScreenSelectButton : public SelectButton {
 public:
  COMPONENT(CharacterScreenSelectButton, lockedThemeFeedback, lockedSymbolToken, lockedSymbolProgress, nameColor)
  Ref<Label> lockedThemeFeedback;
  Ref<Sprite> lockedSymbolToken;
  Ref<Label> lockedSymbolProgress;
  std::string nameColor = "FFD547";  // of the character's name in lockedThemeFeedback, as markup has it

  void ReloadButton();

 protected:
  void Choose() override;
  void Buy() override;
  void Explain() override;
};

}  // namespace play
