#pragma once

#include "game/ui/ui_base_screen.h"

namespace play {

/// Where the player chooses a board: "HelmScreen".
class HelmScreen : public UIBaseScreen {
 public:
  COMPONENT(HelmScreen)
  bool resetHelmAnimation = false;  // the last popup over it has closed
};

}  // namespace play
