/*
 * Pauses a run, shows its missions and the player's purse, and settles the run if the player
 * confirms leaving it. Show stops the game and takes the banner down; Hide brings the banner back
 * but doesn't lift the pause, which is left to the HUD's countdown. The purse follows events that
 * are subscribed in Enabled and dropped in Disabled. The second component works independently: it
 * blocks a button's touch area when the app pauses or resumes, and frees it after a wait.
 */
#include "game/screens/hud/ingame/pause_screen.h"

#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/device/application.h"
#include "engine/widgets/controls/touch_area.h"
#include "engine/widgets/text/label.h"
#include "engine/widgets/widget.h"
#include "game/data/language_key.h"
#include "game/modes/crazy/crazy_runner.h"
#include "game/platform/tavro_sdk.h"
#include "game/profile/player_info.h"
#include "game/progression/levels/map.h"
#include "game/progression/missions/task_list.h"
#include "game/progression/missions/tasks_manager.h"
#include "game/run/game.h"
#include "game/run/game_stats.h"
#include "game/run/run_settlement.h"
#include "game/run/states/die.h"
#include "game/run/world.h"
#include "game/screens/menu/settings/settings_popup.h"
#include "game/shop/ads/ad_strategy.h"
#include "game/ui/kit/amount_text.h"
#include "game/ui/language.h"
#include "game/ui/ui_screen_controller.h"
#include "game/ui/widgets/ui_animator_controller.h"

namespace play {

DEFINE(PauseScreen)
DEFINE(ResumeButtonHelper)

void PauseScreen::Show() {
  UIBaseScreen::Show();
  if (Game* game = Game::Instance()) {
    ++GameStats::Instance().pauseUseInGame;
    game->TriggerPause(true);
    TasksManager::Instance().ReportLane();
  }
  // Read before the banner is closed, because afterwards Hide couldn't tell whether there was one
  // to restore.
  hadBanner_ = AdStrategy::isShowingBanner();
  AdStrategy::CloseBanner();
  taskList->Show(false);
  Leaving->object().SetActive(false);
}

void PauseScreen::OnGainFocus() {
  UIBaseScreen::OnGainFocus();
  RefreshMissions();
}

void PauseScreen::RefreshMissions() {
  taskList->Show(false);
  map->OnLevelChanged();
}

/// "Level up!" covers this screen after the run. When that popup leaves, the result has to be behind it.
void PauseScreen::TryHide() {
  if (!onFocus()) object().SetActive(false);  // without the animation
  UIBaseScreen::TryHide();
}

void PauseScreen::Hide() {
  UIBaseScreen::Hide();
  if (hadBanner_) AdStrategy::ShowBanner(TavroSdk::POS_BANNER_MIDDLE_TOP, "ingame", "ingame");
}

void PauseScreen::OnMenuClick() {
  // The general text also serves a CrazyRunner run that is already complete; only an incomplete
  // one has its own warning.
  LanguageKey rule = LanguageKey::LEAVING_DES;
  if (CurrentWorld() == World::TeamWork) rule = LanguageKey::LEAVING_TEAM_WORK;
  else if (CurrentWorld() == World::CrazyRunner && !CrazyRunner::IsComplete()) rule = LanguageKey::LEAVING_RUSH_HOUR;
  leavingRule->SetKey(ToString(rule));
  Leaving->object().SetActive(true);
  // LeavingClose merely starts the exit and relies on this callback to deactivate the question.
  Leaving->OnEnter({}, {}, [this] { Leaving->object().SetActive(false); });
}
void PauseScreen::LeavingClose() { Leaving->OnExit(); }

/// The question leaves together with this screen.
void PauseScreen::LeavingOK() {
  Collider(false);  // the run is over, even if an advertisement delays its result, so nothing here may be tapped
  taskList->SetButtonEnable(false);
  // Settled first, so that ShowResult finds a finished run. The pause is lifted only after
  // StartTopMenu, or the abandoned run could move on.
  RunSettlement::Settle();
  Game& game = *Game::Instance();
  game.StartTopMenu();
  game.TriggerPause(false);
  Die::Instance()->ShowResult(true);
}

// ---- the player's purse

void PauseScreen::Enabled() {
  *SettingsPopup::IsInPause = true;
  Language::OnChanged->Add(this, &PauseScreen::RefreshMissions);
  Language::OnChanged->Add(this, &PauseScreen::OnCoinsChanged);
  Language::OnChanged->Add(this, &PauseScreen::OnKeysChanged);
  PlayerInfo::Instance().onCoinsChanged.Add(this, &PauseScreen::OnCoinsChanged);
  PlayerInfo::Instance().onKeysChanged.Add(this, &PauseScreen::OnKeysChanged);
  // The amounts may have changed while nothing was subscribed, so both labels are filled at once.
  OnCoinsChanged();
  OnKeysChanged();
}
void PauseScreen::Disabled() {
  *SettingsPopup::IsInPause = false;
  // Without a method, this removes all three handlers that Enabled added for the language.
  Language::OnChanged->Remove(this);
  PlayerInfo::Instance().onCoinsChanged.Remove(this, &PauseScreen::OnCoinsChanged);
  PlayerInfo::Instance().onKeysChanged.Remove(this, &PauseScreen::OnKeysChanged);
}
void PauseScreen::OnCoinsChanged() { coinLabel->SetText(AmountText(PlayerInfo::Instance().amountOfCoins())); }
void PauseScreen::OnKeysChanged() { keyLabel->SetText(AmountText(PlayerInfo::Instance().amountOfKeys())); }

// ---- the tap that comes too early

void ResumeButtonHelper::Enabled() {
  application->pauseChanged.Add(this, &ResumeButtonHelper::OnPauseChanged);
  // When the player's return opens the pause screen, pauseChanged has already been raised, but this event still
  // follows.
  UIScreenController::OnApplicationResumed->Add(this, &ResumeButtonHelper::OnApplicationResumed);
}
void ResumeButtonHelper::Disabled() {
  application->pauseChanged.Remove(this, &ResumeButtonHelper::OnPauseChanged);
  UIScreenController::OnApplicationResumed->Remove(this, &ResumeButtonHelper::OnApplicationResumed);
  // If the wait is cut short here, the button would otherwise remain dead when it next appears.
  SetTouchable(true);
}

void ResumeButtonHelper::OnPauseChanged(bool paused) {
  SetTouchable(false);
  // Each event starts the wait afresh. If the two events of a return come 0.3 s apart, the button
  // works 1.3 s after the first; an old routine left alive would free it after 1 s.
  StopRoutines();
  if (!paused) Start(EnableButtonWhenReady());
}
Routine ResumeButtonHelper::EnableButtonWhenReady() {
  // Real time, because the run is paused meanwhile.
  co_await RealSeconds(1);
  SetTouchable(true);
}

void ResumeButtonHelper::SetTouchable(bool touchable) { Get<TouchArea>()->SetEnabled(touchable); }

}  // namespace play
