#pragma once

#include <vector>

#include "game/progression/rewards/free_reward_manager.h"
#include "game/ui/ui_base_screen.h"

namespace play {

class RewardCards;

/// Shows what FreeRewardManager gives: "GetFreeRewardPopup". What is still to be paid is paid once, however it closes.
class GetFreeRewardPopup : public UIBaseScreen {
 public:
  COMPONENT(GetFreeRewardPopup, rewards)
  ACTIONS(GetFreeRewardPopup, GetBtnOnClick)
  Ref<RewardCards> rewards;

  void GetBtnOnClick();

  void Show() override;
  void Hide() override;

 private:
  std::vector<FreeRewardPopupData> shown_;  // and not taken yet
};

}  // namespace play
