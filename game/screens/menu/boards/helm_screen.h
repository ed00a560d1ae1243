#pragma once

#include "engine/core/global.h"
#include "game/ui/ui_base_screen.h"

namespace play {

/// Where the player chooses a board: "HelmScreen".
class HelmScreen : public UIBaseScreen {
 public:
  COMPONENT(HelmScreen)
  static inline Global<bool> forceCenterOnCurrentlySelectedHelmet;  // a board has been chosen
  bool resetHelmAnimation = false;                                  // the last popup over it has closed
};

}  // namespace play
