#pragma once

#include "engine/core/global.h"
#include "game/ui/ui_base_screen.h"

namespace play {

/// Asks the player to connect to the network, because a reward can't be collected without it.
class NoNetworkGetPopup : public UIBaseScreen {
 public:
  COMPONENT(NoNetworkGetPopup)
  ACTIONS(NoNetworkGetPopup, OK, Cancel)

  struct Answer {
    bool ToConnect = true;  // false: the player has declined, so the result or the login calendar below has to close
  };
  static inline Global<Answer> answer;

  void Show() override;
  void OK();
  void Cancel();
};

}  // namespace play
