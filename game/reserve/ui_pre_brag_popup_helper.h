#pragma once

#include "game/ui/ui_base_screen.h"

namespace play {

/// Asks whether the player wants to tell others about a success, and then opens "BragPopup". The game has no layout for
/// either popup: a new best score is shared from its celebration.
class UIPreBragPopupHelper : public UIBaseScreen {
 public:
  COMPONENT(UIPreBragPopupHelper)
  ACTIONS(UIPreBragPopupHelper, BragClicked, CloseClicked)
  void BragClicked();
  void CloseClicked();
};

}  // namespace play
