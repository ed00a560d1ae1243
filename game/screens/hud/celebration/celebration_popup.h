#pragma once

#include "game/ui/ui_base_screen.h"

namespace play {

/// Celebrates what waits for it: "CelebrationPopup". So far it only pays that and makes way again.
class CelebrationPopup : public UIBaseScreen {
 public:
  COMPONENT(CelebrationPopup)
  void AfterShow() override;
};

}  // namespace play
