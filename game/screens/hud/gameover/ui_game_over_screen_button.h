#pragma once

#include "game/ui/widgets/ui_button_change_screen.h"

namespace play {

/// The result's button for the next run. After a run in a special mode, it opens the popup before that mode's next run.
class UIGameOverScreenButton : public UIButtonGame {
 public:
  COMPONENT(UIGameOverScreenButton)
  void Send() override;
};

}  // namespace play
