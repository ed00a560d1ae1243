#pragma once

#include "game/ui/ui_base_screen.h"

namespace play {

/// Asks whether to leave the game.
class ExitPopup : public UIBaseScreen {
 public:
  COMPONENT(ExitPopup)
  ACTIONS(ExitPopup, Quit)
  void Quit();
};

}  // namespace play
