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

/// "TeamWorkPopup": the cycle's score and its nine tiers.
class TeamWorkPopup : public ModePopup {
 public:
  COMPONENT(TeamWorkPopup, tiers, goBtn, end)
  ACTIONS(TeamWorkPopup, GoOn, OnClickGo, OnClickEnter)
  Ref<TierList> tiers;
  Ref<Object> goBtn, end;  // while the season runs, and when not

  void Enabled() override { BattlePassManager::Instance().OnStateChange.Add(this, &TeamWorkPopup::ShowWayIn); }
  void Disabled() override { BattlePassManager::Instance().OnStateChange.Remove(this, &TeamWorkPopup::ShowWayIn); }

  void Show() override {
    TeamWorkData::RenewCycle();
    ModePopup::Show();
    ShowCycle();
  }

  /// The cycle is over, perhaps under another popup. The next one, which has no team-mates yet, begins if nothing can
  /// be taken from this one; the choice of a runner may have begun it, too.
  void GoOn() {
    if (!onFocus()) return;
    TeamWorkData::RenewCycle();
    if (TeamWorkData::clickteam() == 0) ShowCycle();
    else ShowTime();
  }
  void OnGainFocus() override {
    ModePopup::OnGainFocus();
    GoOn();
  }

  void OnClickGo() { TeamWorkEventCell::OpenWayIn(); }
  void OnClickEnter() { UIScreenController::Instance().PushPopup("TeamWorkPreparePopup"); }

 private:
  void ShowWayIn() {
    goBtn->SetActive(SpecialMode::IsOpen());
    end->SetActive(!SpecialMode::IsOpen());
  }

  void ShowCycle() {
    ShowTime();
    score->SetText(AmountText(TeamWorkData::tiers.score()));
    tiers->Show(TeamWorkData::tiers);
    ShowWayIn();
    ShowFriends(TeamWorkData::clickteam, PlayerInfo::Instance().teamFriendItems);
    Start(ExplainOnce(TeamWorkData::firstShowHowToPlay));
  }
};
DEFINE(TeamWorkPopup)

}  // namespace play
