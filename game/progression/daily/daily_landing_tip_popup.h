#pragma once

#include "game/data/character_type.h"
#include "game/ui/ui_base_screen.h"

namespace play {

class Label;

/// Shows which character the login calendar will bring, and in how many days. The popup is opened with a Tip.
class DailyLandingTipPopup : public UIBaseScreen {
 public:
  COMPONENT(DailyLandingTipPopup, titleLbl)
  Ref<Label> titleLbl;

  struct Tip {
    int remainDays = 0;
    CharacterType characterType{};
    int characterThemeId = 0;
  };

  void Show() override;
  void Hide() override;
};

}  // namespace play
