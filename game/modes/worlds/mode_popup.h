#pragma once

#include "game/profile/preference.h"
#include "game/run/world.h"
#include "game/social/heads/friends_head_slider_up_controller.h"
#include "game/ui/ui_base_screen.h"

namespace play {

class Countdown;
class Label;

/// The base class of "CrazyRunnerPopup" and "TeamWorkPopup", which list the rewards of the special modes (template
/// modes/ModePopup).
class ModePopup : public UIBaseScreen {
 public:
  COMPONENT(ModePopup, world, score, time, friendsHeadSliderUpController)
  ACTIONS(ModePopup, OnTipClick)
  World world = World::CrazyRunner;
  Ref<Label> score;
  Ref<Countdown> time;
  Ref<FriendsHeadSliderUpController> friendsHeadSliderUpController;

  void Init() override;
  void Show() override;
  void OnTipClick();

 protected:
  void ShowTime();
  void ShowFriends(const Preference<int>& showCount, FriendsHeadSliderUpController::Heights& heights);
  Routine ExplainOnce(Preference<int> isDue);
};

}  // namespace play
