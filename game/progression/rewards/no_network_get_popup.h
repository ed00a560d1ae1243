#pragma once

#include "engine/core/global.h"
#include "game/ui/ui_base_screen.h"

namespace play {

/// Asks the player to connect before a reward can be fetched.
class NoNetworkGetPopup : public UIBaseScreen {
 public:
  COMPONENT(NoNetworkGetPopup)
  ACTIONS(NoNetworkGetPopup, OK, Cancel)

  struct Answer {
    bool ToConnect = true;  // false: declined over a run's result or the login calendar, which then give up
  };
  static inline Global<Answer> answer;

  void Show() override;
  void OK();
  void Cancel();
};

}  // namespace play
