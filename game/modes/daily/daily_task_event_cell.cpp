/*
 * Sums up the daily challenges on one card, and opens their popup or the missions. Fresh does all
 * the drawing from the state of the day, and Step repeats it when the time for collecting a
 * finished day has run out.
 */
#include "game/modes/daily/daily_task_event_cell.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/widgets/text/label.h"
#include "game/data/language_key.h"
#include "game/modes/daily/daily_challenge_datas.h"
#include "game/profile/player_info.h"
#include "game/profile/timers.h"
#include "game/progression/missions/task_and_achievement_popup.h"
#include "game/progression/rewards/scoring_reward.h"
#include "game/ui/kit/amount_text.h"
#include "game/ui/kit/countdown.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

DEFINE(DailyTaskEventCell)

using Daily = DailyChallengeDatas;

void DailyTaskEventCell::Fresh() {
  const bool locked = PlayerInfo::Instance().amountOfLevel() < Daily::minLevel;
  LockObj->SetActive(locked);
  unlocked->SetActive(!locked);

  // Must come before the score, rank and tier are read, because it may reset them for a new day.
  const bool isRunning = Daily::FreshUnlockTime() == Daily::DayState::Running;
  timeset->object().SetActive(isRunning);
  timeset->RunUntil(Daily::freshTime().NextFreeDTime());
  HighScore->SetText(AmountText(Daily::tiers.score()));
  RankedReward->SetActive(Daily::HasJoined());
  HighScoreReward->SetActive(!Daily::HasJoined());

  // With two tiers reached the index is 1 and the label "2/6". With none, the card shows the first
  // tier and "1/6".
  const int tier = std::max(Daily::tiers.GetHighestLevel() - 1, 0);
  levelnum->SetText(Format("{0}/{1}", tier + 1, Daily::scoreTierCount));
  ShowRewards(Daily::tiers.At(tier).rewards, scoringRewards);

  // On a finished day the top tier may have been reached without joining. Checking isRunning then
  // keeps the button from offering to join.
  const bool mayJoin = isRunning && Daily::Has_rank_ToJoin_InTask();
  const bool hasAction = !isRunning || mayJoin || Daily::HasRewardToGet();
  ViewBg->SetActive(!hasAction);
  GetOrJoinBg->SetActive(hasAction);
  ButtonLabel->SetKey(
      ToString(mayJoin ? LanguageKey::DAILY_TASK_RANK_BANNER_JOIN : LanguageKey::UI_POPUP_DAILY_BUTTON_GET));
}

void DailyTaskEventCell::Step() {
  // The countdown is hidden only if Fresh last found a finished day. Once Fresh finds a running
  // day, the countdown is back and this check stops.
  if (!timeset->object().active() && Daily::IsGraceOver()) Fresh();
}

void DailyTaskEventCell::OnClickView() {
  OrvelApp::Statistics3(StatisticsEventOne::interface_click, "interface,dailyview");
  UIScreenController::Instance().PushPopup("DailyTaskPopup");
}

void DailyTaskEventCell::OnClickTask() {
  *TaskAndAchievementPopup::IsTask = true;
  UIScreenController::Instance().PushPopup("Task_popup");
}

}  // namespace play
