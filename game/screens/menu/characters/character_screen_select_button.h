#pragma once

#include <string>

#include "game/screens/menu/selection/select_button.h"

namespace play {

/// Chooses or buys the character and outfit in CharacterScreenManager::shown, or says how to get them.
class CharacterScreenSelectButton : public SelectButton {
 public:
  COMPONENT(CharacterScreenSelectButton, lockedThemeFeedback, lockedSymbolToken, lockedSymbolProgress, nameColor)
  Ref<Label> lockedThemeFeedback;
  Ref<Sprite> lockedSymbolToken;
  Ref<Label> lockedSymbolProgress;
  std::string nameColor = "FFD547";  // the colour of the character's name in lockedThemeFeedback, as written in markup

  void ReloadButton();

 protected:
  void Choose() override;
  void Buy() override;
  void Explain() override;
};

}  // namespace play
