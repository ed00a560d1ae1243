/*
 * Draws the Rush hour card from the mode's current state and handles its two buttons. Fresh opens
 * a stage that is due, picks the part of the card to show, then lets RefreshStep fill in the next
 * step and its rewards. The card stores none of this, so it is right only as of the last Fresh,
 * and Enter checks again that the mode is open.
 */
#include "game/season/events/crazy_runner_card.h"

#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"
#include "game/data/language_key.h"
#include "game/modes/crazy/crazy_runner.h"
#include "game/modes/tiers/tier_rewards.h"
#include "game/modes/worlds/special_mode.h"
#include "game/platform/orvel_app.h"
#include "game/progression/rewards/scoring_reward.h"
#include "game/season/events/event_help.h"
#include "game/season/pass/battle_pass_manager.h"
#include "game/ui/kit/amount_text.h"
#include "game/ui/kit/badge.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

DEFINE(CrazyRunnerCard)

namespace {

// Completion alone isn't enough, because the rewards of the last stage may still be unclaimed.
bool AllIsClaimed() { return CrazyRunner::IsComplete() && CrazyRunner::StageIsClaimed(); }

}  // namespace

void CrazyRunnerCard::Fresh() {
  const bool locked = SpecialMode::LevelIsTooLow(), open = SpecialMode::IsOpen();
  if (open) CrazyRunner::OpenStageOnItsDay(CrazyRunner::hubCalendar);
  lockGo->SetActive(locked);
  // A step that can still be claimed keeps this part visible after the season. The lines below
  // read the result back, so it has to be set first.
  inplayobj->SetActive(!locked && (open || EventHelp::CrazyStepWaits()));
  endGo->SetActive(!locked && !inplayobj->active());
  entry->object().SetActive(open);
  complete->SetActive(inplayobj->active() ? AllIsClaimed() : !locked && BattlePassManager::Instance().isOver());
  ing->SetActive(inplayobj->active() && !complete->active());
  score->object().SetActive(!locked);
  score->SetText(AmountText(CrazyRunner::Score()));
  entry->SetSprite(CrazyRunner::RunCounts() ? "button_go" : "button_locked");
  RefreshStep();
}

void CrazyRunnerCard::RefreshStep() {
  const bool canClaim = EventHelp::CrazyStepWaits();
  tip->Show(canClaim);
  vv->SetKey(ToString(canClaim ? LanguageKey::UI_POPUP_DAILY_BUTTON_GET : LanguageKey::UI_ROLE_VIEW));
  // There is no next step, so the step's text and the reward slots are left as they are.
  if (AllIsClaimed()) return;

  // A claimed stage previews the first step of the following one. With stage() at 0, a claimed
  // stage asks for GR(2, 0) and the text begins with 1; if step index 2 is the first unclaimed
  // one, it is GR(1, 2) and the text begins with 3.
  const int step = CrazyRunner::StageIsClaimed() ? 0 : CrazyRunner::FirstUnclaimedStep();
  const std::vector<CrazyRunner::Pair> rewards =
      CrazyRunner::GR(CrazyRunner::stage() + (CrazyRunner::StageIsClaimed() ? 2 : 1), step);
  sublevel->SetText(ToString(step + 1) + "/" + ToString(CrazyRunner::stepCount));
  TierRewards stepRewards;
  for (const auto [type, amount] : rewards) stepRewards.push_back({type, amount});
  ShowRewards(stepRewards, slot);
}

void CrazyRunnerCard::View() {
  OrvelApp::Statistics3(StatisticsEventOne::interface_click, "interface,crazyview");
  UIScreenController::Instance().PushPopup("CrazyRunnerPopup");
}

void CrazyRunnerCard::Enter() {
  if (!SpecialMode::IsOpen()) return;
  OrvelApp::Statistics3(StatisticsEventOne::interface_click, "interface,crazyenter");
  if (CrazyRunner::IsComplete()) UIScreenController::Instance().PushPopup("CrazyRunnerEndPopup");
  else SpecialMode::Of(World::CrazyRunner).OpenBeforeRun();
}

}  // namespace play
