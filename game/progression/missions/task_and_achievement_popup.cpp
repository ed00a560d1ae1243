/*
 * Runs the popup with missions and achievements on two tabs, and a smaller popup with missions
 * alone. IsTask decides which half is visible: Show() and OnTabChanged() lead to Refresh(), which
 * shows one list and hides the other. Since IsTask is static, code outside can set it before the
 * popup opens. The tutorial flag of TasksManager is cleared on opening, may be raised again by a
 * tutorial step in ShowTask(), and is then handed to the list as its hint.
 */
#include "game/progression/missions/task_and_achievement_popup.h"

#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/widgets/text/label.h"
#include "game/profile/player_info.h"
#include "game/profile/preference.h"
#include "game/progression/missions/achievement_list.h"
#include "game/progression/missions/task_list.h"
#include "game/run/tutorial/tutorial_controller.h"
#include "game/shop/ads/ad_strategy.h"
#include "game/ui/kit/amount_text.h"
#include "game/ui/kit/badge.h"
#include "game/ui/kit/tabs.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

DEFINE(TaskAndAchievementPopup)
DEFINE(TaskPopup)

namespace {

constexpr int missionsTab = 0, achievementsTab = 1;
constexpr Preference explained{"taskTipPopFirstShow2022"};  // set, to any value, once missions have been explained

// Both popups call this before they fill their list, so the rows are read from the progress as it
// stands after the check.
void BeforeMissionsAreRead() {
  TutorialController::GoToTutorialStep(TutorialStep::SecondMission, TutorialStep::BeforeCoinChest, [] {});
  PlayerInfo::Instance().CheckIfWeShouldRemoveProgressForDailyQuestInRow();
}

}  // namespace

void TaskAndAchievementPopup::Init() {
  UIBaseScreen::Init();
  PlayerInfo::Instance().onCoinsChanged.Add(this, &TaskAndAchievementPopup::ShowPurse);
  PlayerInfo::Instance().onKeysChanged.Add(this, &TaskAndAchievementPopup::ShowPurse);
}

void TaskAndAchievementPopup::Show() {
  UIBaseScreen::Show();
  TasksManager::Instance().tutorial = false;
  taskList->SetButtonEnable(true);  // unlocks the tabs and the close button, even if the achievements come first
  taToggles->Select(*IsTask ? missionsTab : achievementsTab);
  Refresh();
  ShowPurse();
}

void TaskAndAchievementPopup::OnTabChanged(int tab) {
  if (*IsTask == (tab == missionsTab)) return;  // Show() has selected this tab
  *IsTask = tab == missionsTab;
  Refresh();
  if (!*IsTask) AdStrategy::changeScreenTime(changescreen::AchievementScreen);
}

void TaskAndAchievementPopup::Refresh() {
  titleLabel->SetKey(taToggles->captions.at(static_cast<std::size_t>(taToggles->selected())));
  // Must be decided before ShowTask(), which marks missions as explained. In the other order the
  // tip would never appear.
  taskTipPop->SetActive(*IsTask && !explained.IsSet());
  if (*IsTask) ShowTask();
  else ShowAchievement();
}

void TaskAndAchievementPopup::ShowTask() {
  explained.Set(0);
  TutorialController::GoToTutorialStep(TutorialStep::FirstTaskComplete, TutorialStep::AfterLookOverTheTaskScreen,
                                       [] { TasksManager::Instance().tutorial = true; });
  BeforeMissionsAreRead();
  taskList->Show(TasksManager::Instance().tutorial);
  achievementList->Hide();
}

void TaskAndAchievementPopup::ShowAchievement() {
  taskList->Hide();
  achievementList->Show();
}

void TaskAndAchievementPopup::ShowPurse() {
  // The purse can change while the popup is hidden. Such changes are skipped here, and Show()
  // catches up by calling this once the screen is up.
  if (!isActive()) return;
  coinLabel->SetText(AmountText(PlayerInfo::Instance().amountOfCoins()));
  keyLabel->SetText(AmountText(PlayerInfo::Instance().amountOfKeys()));
}

void TaskAndAchievementPopup::Step() {
  if (isActive()) achievementTip->Show(PlayerInfo::Instance().GetAllAchievementAward());
}

void TaskAndAchievementPopup::OnGainFocus() {
  UIBaseScreen::OnGainFocus();
  // Another popup may have changed the progress meanwhile, so the visible list is filled again.
  // TaskList::Show() ignores the call while a skip is being animated.
  if (*IsTask) taskList->Show(TasksManager::Instance().tutorial);
  else achievementList->Refresh();  // a claimed reward may count for another achievement
}

void TaskAndAchievementPopup::Hide() {
  UIScreenController::Instance().HideTutorial();
  taskList->Hide();
  achievementList->Hide();
  UIBaseScreen::Hide();
}

void TaskAndAchievementPopup::OnClosedByButton() { AdStrategy::ReturnToMenu(); }

void TaskPopup::Show() {
  UIBaseScreen::Show();
  BeforeMissionsAreRead();
  taskList->Show(false);
}

}  // namespace play
