#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/core/weak_callback.h"
#include "engine/widgets/text/label.h"
#include "game/data/language_key.h"
#include "game/platform/orvel_app.h"
#include "game/profile/new_day.h"
#include "game/profile/player_info.h"
#include "game/progression/daily/daily_landing_help.h"
#include "game/progression/daily/daily_landing_payout.h"
#include "game/progression/rewards/no_network_get_popup.h"
#include "game/run/tutorial/tutorial_controller.h"
#include "game/ui/ui_base_screen.h"

namespace play {

/// The popup "DailyRewardsPopup", with the login calendar. It can't be closed before the day's reward is claimed.
class DailyLandingPopup : public UIBaseScreen {
 public:
  COMPONENT(DailyLandingPopup, firstGo, helpGo, getGo, tomorrowLbl, closeSpr)
  ACTIONS(DailyLandingPopup, OnReceiceClick)
  Ref<Object> firstGo, helpGo;  // the cells of a player's first days, and of the days that repeat
  Ref<Object> getGo;
  Ref<Label> tomorrowLbl;  // replaces the button, and says why there is nothing to claim
  Ref<Object> closeSpr;

  void Show() override {
    UIBaseScreen::Show();
    ShowToday();
  }

  void Step() override {
    if (clock.utc() >= nextDay_ || NewDay::ServersDayIsKnown() != isKnown_) Refresh();
    if (!getGo->active() && DailyLandingHelp::Today::OfPlayer().claimable) ShowToday();
  }

  void Hide() override {
    *calendarOffersReward = false;
    UIBaseScreen::Hide();
  }

  void OnGainFocus() override {
    UIBaseScreen::OnGainFocus();
    if (!std::exchange(NoNetworkGetPopup::answer->ToConnect, true)) Close();
  }

  void OnReceiceClick() {
    PlayerInfo::Instance().ReceiveDailyLandingPayout(1, WeakCallback(this, &DailyLandingPopup::Refresh));
    ShowButton(DailyLandingHelp::Today::OfPlayer().claimable);  // hides it before the reward's popup closes
    TutorialController::DoActionIfInTheseSetp({TutorialStep::FirstTaskComplete}, [] {
      OrvelApp::Statistics3(StatisticsEventOne::tutorial, "tutorial_action,clickdaily");
    });
  }

 private:
  void ShowToday() {
    const bool first = PlayerInfo::Instance().IsInFirst7Days();
    firstGo->SetActive(first);
    helpGo->SetActive(!first);
    int day = 0;
    for (DailyLandingHelp* cell : Cells()) cell->Init(++day, first);
    Refresh();
  }

  std::vector<DailyLandingHelp*> Cells() const {
    return (firstGo->active() ? firstGo : helpGo)->GetAllBelow<DailyLandingHelp>(true);
  }

  void Refresh() {
    const auto today = DailyLandingHelp::Today::OfPlayer();
    for (DailyLandingHelp* cell : Cells()) cell->Refresh(today);
    ShowButton(today.claimable);
    isKnown_ = NewDay::ServersDayIsKnown();
    tomorrowLbl->SetKey(
        ToString(isKnown_ ? LanguageKey::UI_POPUP_DAILY_KEEP_CONTINUE : LanguageKey::UI_TOP_TIP_NET_ERROR));
    closeSpr->SetActive(!today.claimable);

    nextDay_ = clock.utc().nextMidnight();
    *calendarOffersReward = today.claimable;
    if (!today.claimable) NewDay::Check();  // this also asks the server for its date
  }

  void ShowButton(bool claimable) {
    getGo->SetActive(claimable);
    tomorrowLbl->object().SetActive(!claimable);
  }

  DateTime nextDay_;      // the device's next midnight
  bool isKnown_ = false;  // whether the server's day was known at the last Refresh()
};
DEFINE(DailyLandingPopup)

}  // namespace play
