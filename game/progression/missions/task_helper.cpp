/*
 * Drives the menu button that leads to missions and achievements. Each frame it lights up if an
 * achievement reward is waiting, and a click picks the tab and pushes the popup.
 */
#include "game/progression/missions/task_helper.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "game/platform/orvel_app.h"
#include "game/profile/player_info.h"
#include "game/progression/missions/task_and_achievement_popup.h"
#include "game/progression/missions/tasks_manager.h"
#include "game/run/tutorial/tutorial_controller.h"
#include "game/shop/ads/ad_strategy.h"
#include "game/ui/kit/badge.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

DEFINE(TaskHelper)

/// Checks in each frame, because the button can be seen behind the popup in which the reward is claimed.
void TaskHelper::LateStep() {
  const PlayerInfo& player = PlayerInfo::Instance();
  // Until the tutorial has reached this step the button stays dark, even if a reward is waiting.
  const bool isOpen = player.tutorialStep() >= TutorialStep::AfterShopClick;
  const bool canClaim = isOpen && player.GetAllAchievementAward();
  tip->Show(canClaim);
  tile->SetActive(canClaim);
}

void TaskHelper::OnClickGo() {
  TutorialController::DoActionIfInTheseSetp({TutorialStep::FirstTaskComplete}, [] {
    OrvelApp::Statistics3(StatisticsEventOne::tutorial, "tutorial_action,clickmission");
  });
  const PlayerInfo& player = PlayerInfo::Instance();
  // The click is ignored up to the end of the basic tutorial. The statistic above is independent
  // of this and depends only on its own step.
  if (player.tutorialStep() <= TutorialStep::EndTutorial) return;
  const bool isGuided = player.tutorialStep() == TutorialStep::FirstTaskComplete;  // new players see missions first
  *TaskAndAchievementPopup::IsTask = isGuided || !player.GetAllAchievementAward();
  // IsTask has to be set before this, because the popup reads it in Show() to select its tab.
  UIScreenController::Instance().PushPopup("Task_popup");
  OrvelApp::Statistics3(StatisticsEventOne::interface_click, "interface,missions");
  AdStrategy::changeScreenTime(changescreen::TaskScreen);
}

bool TaskHelper::HasRewardPayeOut() {
  const TasksManager& tasks = TasksManager::Instance();
  // The price grows with the level: at level 5 it is 5 * 100 + 1100 = 1600 coins, so with 1599
  // this is false.
  return !std::ranges::all_of(tasks.GetTaskInfo(), &TasksManager::TaskInfo::complete) &&
         PlayerInfo::Instance().amountOfCoins() >= tasks.GetSkipCoinAmount();
}

}  // namespace play
