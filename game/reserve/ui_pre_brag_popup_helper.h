#pragma once

#include "game/ui/ui_base_screen.h"

namespace play {

/// Asks whether the player wants to tell others, before "BragPopup" lets him. The game has a layout for neither: a new
/// best is shared from its celebration.
class UIPreBragPopupHelper : public UIBaseScreen {
 public:
  COMPONENT(UIPreBragPopupHelper)
  ACTIONS(UIPreBragPopupHelper, BragClicked, CloseClicked)
  void BragClicked();
  void CloseClicked();
};

}  // namespace play
