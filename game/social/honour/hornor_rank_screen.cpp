#include "engine/core/fields.h"
#include "game/net/facebook_manger.h"
#include "game/run/tutorial/tutorial_controller.h"
#include "game/social/honour/hornor_friends_scroll_view.h"
#include "game/social/honour/hornor_reward_popup.h"
#include "game/social/honour/hornor_rule_tip.h"
#include "game/social/honour/hornor_scroll_view.h"
#include "game/social/lists/connect_button.h"
#include "game/ui/kit/tabs.h"
#include "game/ui/ui_base_screen.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

/// "HornorRankPopup" shows the season's ranking and the player's friends, and leads to the week's lists.
class HornorRankScreen : public UIBaseScreen {
 public:
  COMPONENT(HornorRankScreen, toggles, hornorView, friends, rules, connectBtn)
  ACTIONS(HornorRankScreen, ChangeState, ShowAnew, OpenRules, OpenWeeklyLists)
  Ref<Tabs> toggles;
  Ref<HornorScrollView> hornorView;
  Ref<HornorFriendsScrollView> friends;
  Ref<HornorRuleTip> rules;
  Ref<ConnectButton> connectBtn;

  enum Tab { Hornor, Friends };

  void Show() override {
    UIBaseScreen::Show();
    TutorialController::GoToTutorialStep(
        TutorialStep::AfterLookOverTheTaskScreen, TutorialStep::AfterLookOverTheRankPop, [] {},
        TutorialController::canshowrankpoptip() == 1);
    rules->object().SetActive(false);
    connectBtn->Show(FacebookManger::Instance().facebookHasLogin);
    if (toggles->selected() == Hornor) ChangeState(Hornor);
    else toggles->Select(Hornor);
    HornorRewardTip::Check();
  }

  void ChangeState(int tab) {
    if (tab == Hornor) hornorView->Show();
    else friends->Show();
  }

  /// Called after the player has signed in, because that changes the name and picture in the player's row.
  void ShowAnew() {
    friends->Hide();
    ChangeState(toggles->selected());
  }

  void OpenRules() { rules->Show(); }

  void OpenWeeklyLists() {
    opensRankScreen_ = true;
    Close();
    UIScreenController::Instance().PushScreen("RankScreen");
  }

  void Hide() override {
    // If "RankScreen" replaces this screen, the open popups already belong to that screen.
    if (!std::exchange(opensRankScreen_, false) && isActive())
      UIScreenController::Instance().CloseAllPopupsEX("VideoLoadingPopup");
    hornorView->Hide();
    friends->Hide();
    UIBaseScreen::Hide();
  }

 private:
  bool opensRankScreen_ = false;
};
DEFINE(HornorRankScreen)

}  // namespace play
