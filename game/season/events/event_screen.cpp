/*
 * Runs the events hub: brings its cards up to date and scrolls to the section that the caller
 * asked for. Updates go through Fresh, which runs on show, on focus, on resume, when the last
 * popup closes and when the pass changes state. Callers set locatedNum and mode before the screen
 * opens; Show uses both, but resets only mode.
 */
#include "game/season/events/event_screen.h"

#include "engine/core/fields.h"
#include "engine/widgets/lists/scroll_view.h"
#include "game/modes/daily/daily_challenge_datas.h"
#include "game/modes/daily/daily_task_event_cell.h"
#include "game/modes/teamwork/team_work_event_cell.h"
#include "game/platform/tavro_sdk.h"
#include "game/profile/new_day.h"
#include "game/progression/missions/task_and_achievement_popup.h"
#include "game/season/events/crazy_runner_card.h"
#include "game/season/pass/battle_pass_btn.h"
#include "game/season/pass/battle_pass_manager.h"
#include "game/shop/ads/ad_strategy.h"
#include "game/ui/kit/page.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

DEFINE(EventScreen)

void EventScreen::Init() {
  UIBaseScreen::Init();
  InitializeCoinbox(true, true, true, true);
  // Disabled doesn't remove this listener, so it can also fire while the hub is hidden or covered;
  // the test skips the refresh then.
  UIScreenController::OnApplicationResumed->Add(this, [this] {
    if (isActive() && onFocus()) Fresh();
  });
}

void EventScreen::Enabled() { BattlePassManager::Instance().OnStateChange.Add(this, &EventScreen::Fresh); }
void EventScreen::Disabled() { BattlePassManager::Instance().OnStateChange.Remove(this, &EventScreen::Fresh); }

void EventScreen::Show() {
  UIBaseScreen::Show();
  AdStrategy::CloseBanner();
  Fresh();
  // Comes after Fresh, since arranging the cards can change how far the page scrolls. The move
  // below counts from the top.
  page->JumpToTop();
  constexpr float beyondTheEnd = 1e5f;
  // ClampMove cuts the huge move down to what the page has left. If that is 800, a locatedNum of
  // 0.5 moves by 400, and 0 stays at the top.
  page->view->MoveRelative(page->view->ClampMove({0, beyondTheEnd}) * *locatedNum);
  // Reset as it is read, so that the next opening doesn't scroll to this card again.
  const World shown = std::exchange(*mode, World::Cities);
  if (shown == World::CrazyRunner) page->ScrollIntoView(crazyCard->object());
  if (shown == World::TeamWork) page->ScrollIntoView(teamCard->object());
}

void EventScreen::OnGainFocus() {
  UIBaseScreen::OnGainFocus();
  Fresh();
}

void EventScreen::Fresh() {
  // Comes first, so that the cards are drawn from the new day's state.
  NewDay::Check();
  const BattlePassManager& season = BattlePassManager::Instance();
  howTo->SetActive(season.IsInBattlePass());
  passBtn->Fresh();
  updateBtn->SetActive(season.NeedsUpdate());
  dailyCard->Fresh();
  crazyCard->Fresh();
  teamCard->Fresh();
  page->Arrange();
}

void EventScreen::OnClickView() { UIScreenController::Instance().PushPopup("DoubleAndScorePackPopup"); }

void EventScreen::OnClickTask() {
  *TaskAndAchievementPopup::IsTask = true;
  UIScreenController::Instance().PushPopup("Task_popup");
}

void EventScreen::showHowToPlay(int number) {
  *DailyChallengeDatas::HowToPlayState = number;
  UIScreenController::Instance().PushPopup("HowToPlaypopup");
}

void EventScreen::GetApp() {
  constexpr int ownPackage = 10;
  TavroSdk::Instance().GetApp(TavroSdk::Instance().GetConfig(ownPackage));
}

}  // namespace play
