#include "engine/core/fields.h"
#include "game/net/second_manager.h"
#include "game/progression/notifications_observer.h"
#include "game/social/honour/time_left.h"
#include "game/social/lists/connect_button.h"
#include "game/social/ranks/my_rank_cell.h"
#include "game/social/ranks/weekly_list.h"
#include "game/startup/global_init.h"
#include "game/ui/kit/sheet.h"
#include "game/ui/kit/tabs.h"
#include "game/ui/ui_base_screen.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

/// "RankScreen" shows the week's best players of the world, the best VIPs and the player's friends, above the player's
/// own row.
class RankScreen : public UIBaseScreen {
 public:
  COMPONENT(RankScreen, toggles, lists, myRankCell, timeLeft, connectBtn)
  ACTIONS(RankScreen, ChangeState, ShowFriendsAnew)
  Ref<Tabs> toggles;
  std::vector<Ref<WeeklyList>> lists;  // by RankPopupType
  Ref<MyRankCell> myRankCell;
  Ref<TimeLeft> timeLeft;
  Ref<ConnectButton> connectBtn;

  void Show() override {
    UIBaseScreen::Show();
    NotificationsObserver::IsHighScore.Set(0);
    NotificationsObserver::NotifyNotificationDataChange(NotificationType::TopRunUp);
    connectBtn->Show(SecondManager::Instance().facebook());
    myRankCell->inputGo->object().SetActive(false);
    myRankCell->UpdateUI(nullptr);
    isOffline_ = !IsOnline();
    if (!isOffline_) return ShowLists();
    lists.at(static_cast<std::size_t>(toggles->selected()))->ShowEmptyHint();
    UIScreenController::Instance().PushPopup("NoNetworkPopup");
  }

  /// While a list is loading, "RankLoadingPopup" has the focus. So the rename panel opens only now.
  void OnGainFocus() override {
    UIBaseScreen::OnGainFocus();
    if (!isOffline_) myRankCell->Show();
  }

  bool showsBackgroundAtOnce() const override { return true; }  // it opens from a popup that hides the menu

  void Step() override {
    if (!isOffline_ || !onFocus() || !IsOnline()) return;
    isOffline_ = false;
    HideLists();  // so that lists that were opened offline are loaded now
    ShowLists();
  }

  void ChangeState(int tab) {
    WeeklyList& list = *lists.at(static_cast<std::size_t>(tab));
    timeLeft->object().SetActive(tab == static_cast<int>(RankPopupType::HighScore));
    list.Show();
    myRankCell->UpdateUI(&list);
  }

  /// Called after the player has signed in.
  void ShowFriendsAnew() {
    lists.back()->Hide();
    ChangeState(toggles->selected());
  }

  void Hide() override {
    if (isActive()) UIScreenController::Instance().CloseAllPopupsEX("VideoLoadingPopup");
    HideLists();
    UIBaseScreen::Hide();
  }

 private:
  static bool IsOnline() { return GlobalInit::CheckNetwork() && SecondManager::IsReady(); }

  void ShowLists() {
    if (toggles->selected() == 0) ChangeState(0);
    else toggles->Select(0);
    if (onFocus()) myRankCell->Show();
  }
  void HideLists() {
    for (const Ref<WeeklyList>& list : lists) list->Hide();
  }

  bool isOffline_ = false;  // there has been no connection since the screen opened
};
DEFINE(RankScreen)

}  // namespace play
