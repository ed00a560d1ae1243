#include "engine/core/fields.h"
#include "engine/widgets/text/label.h"
#include "game/modes/teamwork/team_work_data.h"
#include "game/modes/teamwork/team_work_event_cell.h"
#include "game/modes/tiers/tier_list.h"
#include "game/modes/worlds/mode_popup.h"
#include "game/modes/worlds/special_mode.h"
#include "game/profile/player_info.h"
#include "game/season/pass/battle_pass_manager.h"
#include "game/ui/kit/amount_text.h"
#include "game/ui/kit/countdown.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

/// "TeamWorkPopup" shows the score and the nine tiers of the cycle.
class TeamWorkPopup : public ModePopup {
 public:
  COMPONENT(TeamWorkPopup, tiers, goBtn, collectFirst, end)
  ACTIONS(TeamWorkPopup, GoOn, OnClickGo, OnClickEnter)
  Ref<TierList> tiers;
  Ref<Object> goBtn, collectFirst, end;  // one is shown: a run counts, rewards come first, the season is over

  void Enabled() override { BattlePassManager::Instance().OnStateChange.Add(this, &TeamWorkPopup::RefreshButtons); }
  void Disabled() override { BattlePassManager::Instance().OnStateChange.Remove(this, &TeamWorkPopup::RefreshButtons); }

  void Show() override {
    TeamWorkData::RenewCycle();
    ModePopup::Show();
    ShowCycle();
  }

  /// Called when the cycle may be over. Begins the next cycle if nothing is left to collect from this one. The popup
  /// for the choice of a runner may have done so already. A new cycle has a `clickteam` of 0.
  void GoOn() {
    if (!onFocus()) return;
    TeamWorkData::RenewCycle();
    if (TeamWorkData::clickteam() == 0) return ShowCycle();
    ShowTime();
    RefreshButtons();
  }
  void OnGainFocus() override {
    ModePopup::OnGainFocus();
    if (!nextCycleWait_.Running() || TeamWorkData::clickteam() == 0) GoOn();
  }

  void OnClickGo() { TeamWorkEventCell::OpenPreparePopup(); }
  void OnClickEnter() { UIScreenController::Instance().PushPopup("TeamWorkPreparePopup"); }

 private:
  void RefreshButtons() {
    const bool open = SpecialMode::IsOpen(), runCounts = TeamWorkData::RunCounts();
    goBtn->SetActive(open && runCounts);
    collectFirst->SetActive(open && !runCounts);
    end->SetActive(!open);
    Stop(nextCycleWait_);
    if (open && TeamWorkData::CycleIsOver()) nextCycleWait_ = Start(AwaitNextCycle());
  }

  /// The video tier may be the only one left to claim. Then the player can also skip it, and go on to a run in the next
  /// cycle.
  Routine AwaitNextCycle() {
    co_await Until(TeamWorkData::RunCounts);
    collectFirst->SetActive(false);
    goBtn->SetActive(true);
    co_await Until([] { return !TeamWorkData::Has_chan_RewardToGet_InTask(true); });
    constexpr double secondsOfFlight = 1.5;  // the last rewards still fly into the purse
    co_await RealSeconds(secondsOfFlight);
    GoOn();
  }

  void ShowCycle() {
    ShowTime();
    score->SetText(AmountText(TeamWorkData::tiers.score()));
    tiers->Show(TeamWorkData::tiers);
    RefreshButtons();
    ShowFriends(TeamWorkData::clickteam, PlayerInfo::Instance().teamFriendItems);
    Start(ExplainOnce(TeamWorkData::firstShowHowToPlay));
  }

  RoutineHandle nextCycleWait_;
};
DEFINE(TeamWorkPopup)

}  // namespace play
