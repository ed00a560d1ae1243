#include "game/screens/menu/main/main_screen.h"

#include "engine/content/assets.h"
#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/device/window.h"
#include "engine/motion/state_machine.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"
#include "game/data/language_key.h"
#include "game/data/strings.h"
#include "game/net/cache.h"
#include "game/net/serve_time_update.h"
#include "game/platform/orvel_app.h"
#include "game/platform/tavro_sdk.h"
#include "game/profile/new_day.h"
#include "game/profile/player_info.h"
#include "game/progression/notifications_observer.h"
#include "game/run/game.h"
#include "game/run/tutorial/tutorial_controller.h"
#include "game/screens/menu/main/menu_tutorial.h"
#include "game/screens/menu/shop/ui_shop_screen.h"
#include "game/season/campaigns/collect_upgrade_manager.h"
#include "game/season/pass/battle_pass_btn.h"
#include "game/season/pass/battle_pass_manager.h"
#include "game/shop/ads/ad_strategy.h"
#include "game/shop/packs/value_role.h"
#include "game/shop/videos/watch_free_view_system.h"
#include "game/social/mail/recode_manager.h"
#include "game/social/ranks/rank_helper.h"
#include "game/startup/init_assets.h"
#include "game/ui/kit/amount_text.h"
#include "game/ui/screen_traits.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

DEFINE(MainScreen)

void MainScreen::Init() {
  UIBaseScreen::Init();
  tutorial->Init();
  constexpr int threeHours = 10800;
  WatchFreeViewSystem::AddNewTime(ValueRole::coolDown, threeHours);
  RecodeManager::GetRecodeGoods();  // pays a gift code whose popup was open when the program ended
  UIScreenController::OnApplicationResumed->Add(this, &MainScreen::GreetOnNewDay);
  // On a slow network, the server may name the new season only now, which takes the last season's event tokens out of
  // the purse.
  BattlePassManager::Instance().OnStateChange.Add(this, [this] {
    if (IsInFront()) popups_.PayOutLastSeason();
  });
  window->resized.Add(this, [this] {
    if (!onFocus()) return;
    CloseIconAd();  // the SDK doesn't move the icon when the size changes
    AskForIconAd();
  });
}

void MainScreen::Enabled() { PlayerInfo::Instance().onPowerupAmountChanged.Add(this, &MainScreen::UpdatehelmLabel); }
void MainScreen::Disabled() {
  PlayerInfo::Instance().onPowerupAmountChanged.Remove(this, &MainScreen::UpdatehelmLabel);
  CloseIconAd();
}

/// The game may have started without a network, or with an update whose season the server hasn't named yet.
void MainScreen::Step() {
  BattlePassManager& season = BattlePassManager::Instance();
  if (season.IsAwaited()) season.RequestBattlePassInfo();
}

void MainScreen::Show() {
  NewDay::Check();
  greetedDays_ = *NewDay::dayCount;
  if (Cache::IsInitTodayStatistics() != 1) SendReportsOfDay();
  if (!std::exchange(reportsSent_, true)) SendReports();
  PlayerInfo& player = PlayerInfo::Instance();
  player.lastScreenIsGameOver = false;
  CollectUpgradeManager::Instance().RequestCampaignInfo();

  UIBaseScreen::Show();
  AdStrategy::CloseBanner();
  LightTheRunner();
  TavroSdk::Instance().SetBACK_HOME_AD_TIME(false);
  playLab->SetKey(ToString(LanguageKey::TAP_TO_PLAY));
  goBtn->SetSprite(Strings::Get(LanguageKey::ATLAS_UI_PLAY_BUTTON_SPRITE));
  UpdatehelmLabel();
  NotificationsObserver::NotifyNotificationDataChange();
  AskForIconAd();

  tutorial->Show();
  UIScreenController::Instance().RequeueDelayedPopups();  // the popups that were waiting here when the last run began
  if (player.tutorialCompleted()) {
    ShowVideoShopTip();
    popups_.Show();
  } else {
    popups_.TeachBonds();
  }
  UnloadUnusedAssets();  // a short delay doesn't matter here
}

void MainScreen::OnGainFocus() {
  rankHelper->RefreshScoreUI();
  UIBaseScreen::OnGainFocus();
  if (battlePassBtn) battlePassBtn->Fresh();
  LightTheRunner();
  ShowVideoShopTip();
  AskForIconAd();
  tutorial->OnGainFocus();
  popups_.OnGainFocus(static_cast<bool>(tutorial->tutorialRoot));
  GreetOnNewDay();
}

/// The game was kept open overnight. If a popup or another screen is in front, the menu greets the new day after that.
void MainScreen::GreetOnNewDay() {
  if (!IsInFront()) return;
  NewDay::Check();
  if (greetedDays_ != *NewDay::dayCount && !greeting_.Running()) greeting_ = Start(GreetWhenServerAnswers());
}

/// Shows the menu as after a start. The login calendar needs the server's date, which was requested when the new day
/// began.
Routine MainScreen::GreetWhenServerAnswers() {
  constexpr double timeout = 3;
  const double end = clock.realTime + timeout;
  co_await Until([end] { return ServeTimeUpdate::Instance().IsActive() || clock.realTime >= end; });
  if (!IsInFront()) co_return;
  object().SetActive(false);  // Show() switches it on again, so that each button updates its news
  Show();
  // The menu was visible, so it mustn't fade in again.
  if (StateMachine* entering = Get<StateMachine>()) entering->Advance(1);
}

void MainScreen::OnLooseFocus() {
  UIBaseScreen::OnLooseFocus();
  CloseIconAd();
  tutorial->OnLooseFocus();
}

void MainScreen::LightTheRunner() {
  if (InitAssets* atmosphere = InitAssets::Instance()) atmosphere->SetCharacterShadowLight(InitAssets::menuHeight);
}

void MainScreen::UpdatehelmLabel() {
  if (helmetNumLabel) helmetNumLabel->SetText(AmountText(PlayerInfo::Instance().GetUpgradeAmount(PropType::helmet)));
}

void MainScreen::ShowVideoShopTip() {
  const PlayerInfo& player = PlayerInfo::Instance();
  videoShopTip->SetActive(player.videoShopEveryDayShowTip() && player.watchFreeVideoTime() >= 1);
}

/// The SDK draws the icon of another game over everything, so it is there only while nothing covers the menu.
void MainScreen::AskForIconAd() {
  Stop(iconAd_);
  if (Running()) iconAd_ = Start(ShowIconAdSoon());
}

Routine MainScreen::ShowIconAdSoon() {
  co_await RealSeconds(2);
  if (UIScreenController::Instance().IsMenuClear()) AdStrategy::ShowGlimbetIconAd();
  else AdStrategy::CloseGlimbetIconAd();
}

void MainScreen::CloseIconAd() {
  Stop(iconAd_);
  AdStrategy::CloseGlimbetIconAd();
}

void MainScreen::SendReportsOfDay() {
  Cache::IsInitTodayStatistics.Set(1);
  using enum StatisticsEventOne;
  const PlayerInfo& player = PlayerInfo::Instance();
  OrvelApp::Statistics3(gems, "gems", player.amountOfKeys());
  OrvelApp::Statistics3(coins, "coins", player.amountOfCoins());
  OrvelApp::Statistics3(eventcoins, "eventcoins", player.amountOfDaibi());
  OrvelApp::Statistics3(helmets, "helmets", player.GetUpgradeAmount(PropType::helmet));
  const bool modesUnlocked = player.amountOfLevel() >= 4;
  for (const StatisticsEventOne each : {data_dailyscore, data_dailycoins})
    OrvelApp::Statistics3(each, modesUnlocked ? "unlcok,1" : "unlcok,0");
  const bool inSeason = modesUnlocked && !BattlePassManager::Instance().isOver();
  for (const StatisticsEventOne each : {data_crazy, data_team})
    OrvelApp::Statistics3(each, inSeason ? "unlcok,1" : "unlcok,0");
}

void MainScreen::SendReports() {
  const PlayerInfo& player = PlayerInfo::Instance();
  OrvelApp::Statistics3(StatisticsEventOne::user_level, "level", player.amountOfLevel());
  OrvelApp::Statistics3(StatisticsEventOne::user_scoremultipliers, "scoremultipliers", player.scoreMultiplier());
  OrvelApp::Statistics3(
      StatisticsEventOne::data_powerups,
      Format(
          "jetpacklevel,{0},sneakerlevel,{1},magnetlevel,{2},multiplierlevel,{3},headstartlevel,{4},scoreboosterlevel,{5}",
          player.GetCurrentTier(PropType::flypack), player.GetCurrentTier(PropType::supershoes),
          player.GetCurrentTier(PropType::coinmagnet), player.GetCurrentTier(PropType::doubleMultiplier),
          player.GetCurrentTier(PropType::headstart2000), player.GetCurrentTier(PropType::scorebooster)));
}

// ---- buttons

void MainScreen::TapStartOnClick() {
  Game* game = Game::Instance();
  if (!game) return;
  TutorialController::DoActionIfNotInTheseSetp(
      {TutorialStep::Begin, TutorialStep::EndTutorial, TutorialStep::AfterUnlockCharacterSkin},
      [game] { game->canshowTaskTip = true; });
  game->StartGame();
  if (PlayerInfo::Instance().numberOfRuns() == 0)
    OrvelApp::Statistics3(StatisticsEventOne::tutorial, "tutorial_action,playgame");
}

void MainScreen::OnCoinPlusClick() { UIShopScreen::OpenAt(UIShopScreen::coinSection); }
void MainScreen::OnKeyPlusClick() { UIShopScreen::OpenAt(UIShopScreen::keySection); }

}  // namespace play
