#pragma once

#include "game/ui/widgets/ui_button_change_screen.h"

namespace play {

/// Begins the next run from the result of the last one; after a special run, opens what prepares the next of that kind.
class UIGameOverScreenButton : public UIButtonGame {
 public:
  COMPONENT(UIGameOverScreenButton)
  void Send() override;
};

}  // namespace play
