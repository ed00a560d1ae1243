#pragma once

#include "game/ui/ui_base_screen.h"

namespace play {

/// "GameOverDoubleConfirmPopup": explains that a video doubles the coins of a run, and starts the video.
class GameOverDoubleConfirmPopup : public UIBaseScreen {
 public:
  COMPONENT(GameOverDoubleConfirmPopup)
  ACTIONS(GameOverDoubleConfirmPopup, OnDoubleClick)
  void OnDoubleClick();
  void Show() override;
};

}  // namespace play
