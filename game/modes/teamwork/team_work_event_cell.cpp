/*
 * Fills the card of Teamwork and handles its clicks. Fresh first lets a due cycle begin, then
 * picks one of three states for the card, and fills in the score, the tier and the buttons just
 * while the card is in play. OpenPreparePopup is static, so that TeamWorkPopup can take the same
 * way to a run without having a cell.
 */
#include "game/modes/teamwork/team_work_event_cell.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"
#include "game/modes/teamwork/team_work_data.h"
#include "game/modes/worlds/special_mode.h"
#include "game/progression/rewards/scoring_reward.h"
#include "game/ui/kit/amount_text.h"
#include "game/ui/kit/countdown.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

DEFINE(TeamWorkEventCell)

void TeamWorkEventCell::Fresh() {
  TeamWorkData::RenewCycle();
  // Read after RenewCycle, which may have begun another cycle. With false, an unclaimed video tier
  // alone doesn't keep the card in play after the season.
  const bool open = SpecialMode::IsOpen(), waits = TeamWorkData::Has_chan_RewardToGet_InTask(false);
  LockObj->SetActive(SpecialMode::LevelIsTooLow());
  InPlayObj->SetActive(!LockObj->active() && (open || waits));
  SeasonOverObj->SetActive(!LockObj->active() && !InPlayObj->active());
  if (!InPlayObj->active()) return;

  const ScoreTiers& tiers = TeamWorkData::tiers;
  entry->object().SetActive(open);
  entry->SetSprite(TeamWorkData::RunCounts() ? "button_go" : "button_locked");
  timeset->object().SetActive(open && !TeamWorkData::CycleIsOver());
  timeset->RunUntil(TeamWorkData::NextFreeDTime());
  HighScore->SetText(AmountText(tiers.score()));
  ComplateReward->SetActive(TeamWorkData::AllRewardWasGot());
  HighScoreReward->SetActive(!TeamWorkData::AllRewardWasGot());
  // From a count to an index: with 2 tiers reached this is 1, and the label says "2/9". With none
  // reached it stays at 0, so the card shows the first tier.
  const int tier = std::max(tiers.GetHighestLevel() - 1, 0);
  levelnum->SetText(Format("{0}/{1}", tier + 1, TeamWorkData::scoreTierCount));
  ShowRewards(tiers.At(tier).rewards, scoringRewards);

  GetOrJoinBg->SetActive(waits);
  ViewBg->SetActive(!waits);
}

void TeamWorkEventCell::OnClickView() {
  OrvelApp::Statistics3(StatisticsEventOne::interface_click, "interface,teamview");
  UIScreenController::Instance().PushPopup("TeamWorkPopup");
}

void TeamWorkEventCell::OnClickEnter() {
  OrvelApp::Statistics3(StatisticsEventOne::interface_click, "interface,teamenter");
  OpenPreparePopup();
}

void TeamWorkEventCell::OpenPreparePopup() {
  // Once the cycle is over, a full score no longer ends the matter here, and the player goes on
  // towards the next run.
  if (TeamWorkData::AredayDidHightestScore() && !TeamWorkData::CycleIsOver())
    UIScreenController::Instance().PushPopup("TeamWorkEndPopup");
  else SpecialMode::Of(World::TeamWork).OpenBeforeRun();
}

}  // namespace play
