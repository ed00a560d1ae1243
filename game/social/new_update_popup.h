#pragma once

#include "engine/core/global.h"
#include "game/ui/ui_base_screen.h"

namespace play {

class Label;
class Particles;
class UIRewardHelper;

/// Offers a new version of the game, or pays the two rewards for having installed it.
class NewUpdatePopup : public UIBaseScreen {
 public:
  COMPONENT(NewUpdatePopup, titleLbl, contentLbl, uiReward1, uiReward2, updateGo, getRewardGo, closeBtn, getRewardPs)
  ACTIONS(NewUpdatePopup, GetApp, GetReward)
  Ref<Label> titleLbl, contentLbl;
  Ref<UIRewardHelper> uiReward1, uiReward2;
  Ref<Object> updateGo, getRewardGo, closeBtn;
  Ref<Particles> getRewardPs;

  static inline Global<bool> ShowUpdate;  // true: offers the new version; false: pays the rewards for it

  void Show() override;
  void GetApp();     // opens the game's page in the store
  void GetReward();  // pays the rewards

 private:
  int nextRewardIndex_ = 0;  // for PlayerInfo::updateRewardIndex, once the rewards are paid
};

}  // namespace play
