#pragma once

#include "game/ui/ui_base_screen.h"

namespace play {

class ClaimButton;
class RewardCards;

/// "GetFreeRewardPopup" shows the Grant that it is opened with. FreeRewardManager pays when it has closed.
class GetFreeRewardPopup : public UIBaseScreen {
 public:
  COMPONENT(GetFreeRewardPopup, rewards, getBtn)
  ACTIONS(GetFreeRewardPopup, GetBtnOnClick)
  Ref<RewardCards> rewards;
  Ref<ClaimButton> getBtn;

  void GetBtnOnClick() { Close(); }

  void Show() override;
};

}  // namespace play
