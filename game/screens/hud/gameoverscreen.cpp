/*
 * Runs the result screen from its first appearance to the player's way out. The first Show after a
 * run resets the numbers and settles the run, then opens celebrations and chests; when none is
 * left to open, SetupAfterChest takes over. A later Show of the same run skips the settling.
 * Videos are only requested here or in a popup: their outcome arrives as an event in RewardAdSuc,
 * which pays. That handler is registered between Enabled and Disabled. Hide claims the run's coins
 * and makes the next Show possible.
 */
#include "game/screens/hud/gameoverscreen.h"

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/device/preferences.h"
#include "engine/motion/clipplayer.h"
#include "engine/widgets/label.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/widgettween.h"
#include "game/data/strings.h"
#include "game/modes/crazyrunner.h"
#include "game/modes/teamworkdata.h"
#include "game/net/cache.h"
#include "game/platform/orvelapp.h"
#include "game/platform/tavrosdk.h"
#include "game/presentation/scorecountersoundplayer.h"
#include "game/profile/playerinfo.h"
#include "game/progression/freerewardmanager.h"
#include "game/progression/rewardmanager.h"
#include "game/run/game.h"
#include "game/run/gamestats.h"
#include "game/run/runcoins.h"
#include "game/run/tutorialcontroller.h"
#include "game/screens/hud/gameovernewui.h"
#include "game/screens/hud/uisliderincontroller.h"
#include "game/screens/menu/menunews.h"
#include "game/screens/menu/uimodelcontroller.h"
#include "game/season/eventbutton.h"
#include "game/shop/adstrategy.h"
#include "game/shop/checkrewardvideo.h"
#include "game/social/gameoverhornorrank.h"
#include "game/social/hornorscore.h"
#include "game/social/nonetworkgetpopup.h"
#include "game/ui/chestchain.h"
#include "game/ui/uifooterhandler.h"
#include "game/ui/uiscreencontroller.h"

namespace play {

DEFINE(GameOverScreen)

namespace {

void SetActive(const OptionalRef<Object>& object, bool active) {
  if (object) object->SetActive(active);
}

}  // namespace

void GameOverScreen::Init() {
  UIBaseScreen::Init();
  sounds_ = Get<ScoreCounterSoundPlayer>();
  // Kept from the layout, because the label's colour changes when a video has brought more coins.
  coinColor_ = coinLbl->color;
  panel->Init(*this);
  if (UIModelController* models = UIModelController::Instance()) models->GameOverAnchor = runner->object();
}

// ---- shown

void GameOverScreen::Show() {
  // A second Show without a Hide in between does nothing.
  if (std::exchange(isShow_, true)) return;
  // True just once per run, since the mark is set while it is read. Without it, coming back to
  // this screen would settle the same score again.
  const bool isNew = !std::exchange(GameStats::Instance().settled, true);
  PlayerInfo::Instance().lastScreenIsGameOver = true;
  TutorialController::DoNowTutorialStep(5, [] { preferences->Write("canshowrankpoptip", 1); });
  *Game::GameOverDoubleShowAD = false;
  TavroSdk::Instance().SetBACK_HOME_AD_TIME(false);

  UIBaseScreen::Show();
  if (isNew) {
    Prepare();
    SettleRun();
  }
  // Shows what is known at once; delayShowRank repeats this when the server has answered or its
  // time is up.
  hornorRank->Show();
  if (!std::exchange(*HornorScore::IsGameovered, true)) Start(delayShowRank());
  TavroSdk::Instance().BACK_HOME_AD_ENABLE = false;
  UISliderInController::SetStop(true);
  upgradeHomeTip();

  // The panel is told whether it merely shows a known result again.
  panel->Show(!hasBeenSetupAfterAGame_);
  if (hasBeenSetupAfterAGame_) OpenWhatTheRunBrought();
  else ShowResult();
}

// Hides the numbers and sets score and coins back to 0, so that nothing of the previous run is
// seen before the count-up.
void GameOverScreen::Prepare() {
  const PlayerInfo& player = PlayerInfo::Instance();
  resultGroup->SetActive(false);
  titleLbl->SetKey(Text(LanguageKey::UI_SCREEN_GAME_OVER_TITLE));
  scoreTitleLbl->SetText(Strings::Get(LanguageKey::UI_POPUP_LEVEL_UP_SCORE) + Strings::Get(LanguageKey::UI_CELEBRATION_GE) + Text(player.multiplier()));
  scoreLbl->SetText("0");
  coinLbl->SetText("0");
  keyLbl->SetText(Text(GameStats::Instance().saveMeSymbolPickup()));
}

void GameOverScreen::OpenWhatTheRunBrought() {
  // Celebrations come before chests. The chain below stops at the first chest that opens, in the
  // order run, word, week. Only if none opens is SetupAfterChest called directly; otherwise the
  // popups have to call it.
  if (RewardManager::rewardsToUnlockCount() > 0) return UIScreenController::Instance().QueuePopup("CelebrationPopup");
  if (!ChestChain::OpenRunChests() && !ChestChain::OpenWordChest() && !ChestChain::OpenWeeklyChest()) SetupAfterChest();
}

/// The first time since the start, the ranking may still be on its way. Until then the player's own best score stands there.
Routine GameOverScreen::delayShowRank() {
  constexpr double patience = 2;
  // Measured in real time, so the wait ends after 2 seconds at the latest, whether the ranking has
  // come or not.
  const double end = clock.realTime + patience;
  co_await Until([end] { return *HornorScore::GetServerData || clock.realTime >= end; });
  hornorRank->Show();
}

void GameOverScreen::ShowBackgroundWithStripes() {
  const PlayerInfo& player = PlayerInfo::Instance();
  // At the very start of the tutorial, the figure isn't brought up.
  if (player.closeTutorialStep() == 0 && player.tutorialStep() <= 1) return;
  if (UIModelController* models = UIModelController::Instance()) models->ActivateCelebrationHelmWithStripes(player.currentHelmet(), ModelScreen::GameOver);
  runner->Play();
}

// ---- left and found again

void GameOverScreen::OnGainFocus() {
  UIBaseScreen::OnGainFocus();
  SetActive(bonusEffect, true);
  if (UIModelController* models = UIModelController::Instance()) models->ActivateGameOverPopup(true);
  // An answer of false leads to the menu. Reading it sets it back to true, so one answer leads
  // there once and not at each return of the focus.
  if (!std::exchange(NoNetworkGetPopup::answer->ToConnect, true)) UIScreenController::Instance().PushScreen("FrontUI");
  if (!PlayerInfo::Instance().hasRemoveAd()) AdStrategy::ShowBanner(3, "ingame", "ingame");
  upgradeHomeTip();
}

void GameOverScreen::OnLooseFocus() {
  UIBaseScreen::OnLooseFocus();
  SetActive(bonusEffect, false);
  hornorRank->onClickHornorTipClose();
  if (UIModelController* models = UIModelController::Instance()) models->ActivateGameOverPopup(false);
}

void GameOverScreen::PrepareHide() {
  if (UIModelController* models = UIModelController::Instance()) models->ClearGameOverPopup();
}

void GameOverScreen::Hide() {
  // Without this, Show would return at its first line the next time.
  isShow_ = false;
  RunCoins::Claim();                               // if the player has pressed nothing
  PlayerInfo::Instance().lastScreenIsGameOver = false;
  NoNetworkGetPopup::answer->ToConnect = true;
  UISliderInController::SetStop(false);
  hornorRank->onClickHornorTipClose();
  panel->Hide();
  if (!PlayerInfo::Instance().hasRemoveAd()) TavroSdk::Instance().BACK_HOME_AD_ENABLE = true;
  UIBaseScreen::Hide();
}

void GameOverScreen::Enabled() {
  TavroSdkListener::OnAdEvent->Add(this, &GameOverScreen::RewardAdSuc);
  SetActive(bonusEffect, true);
}

void GameOverScreen::Disabled() {
  // Counterpart of Enabled: while the screen is disabled, no advertisement's end reaches
  // RewardAdSuc.
  TavroSdkListener::OnAdEvent->Remove(this, &GameOverScreen::RewardAdSuc);
  *Game::GameOverDoubleShowAD = false;
  AdStrategy::CloseNativeAd();
}

// ---- videos

void GameOverScreen::RewardAdSuc(AdEventType type, int id, const std::string&, int adType) {
  const bool watched = adType == TavroSdk::ADTYPE_VIDEO && type == AdEventType::RewardAdShowFinished;
  // The exchange stands last on purpose: the flag is used up only when an advertisement other than
  // a video has closed. Further forward, an unrelated event would clear it and the player would
  // get nothing.
  const bool standsIn = adType != TavroSdk::ADTYPE_VIDEO && type == AdEventType::FullAdClosed && std::exchange(*Game::GameOverDoubleShowAD, false);
  if (standsIn || (watched && id == doubleCoins)) {
    // Once the panel has no offer left, a repeated event neither counts nor pays again.
    if (!panel->offers()) return;                  // the answer came twice
    PlayerInfo& player = PlayerInfo::Instance();
    player.gameOverDoubleCoinsShowCountLastDay.Set(player.gameOverDoubleCoinsShowCountLastDay() + 1);
    Start(WatchAdToCountUpMoreCoins());
    panel->AfterDoubleCoins();
  } else if (watched && id == dailyGems && Cache::IsGetGameOverDailyGem() == 0) {
    constexpr int keys = 3;
    // Marked before the keys are given, so a second event fails the check above. ShowDailyGems
    // reads the mark, too, and then removes the offer.
    Cache::IsGetGameOverDailyGem.Set(1);
    if (UIModelController* models = UIModelController::Instance()) models->ActivateGameOverPopup(false);
    FreeRewardManager::SetRewardType(RewardType::keys, "dailyGem", "get_daily_Gem", keys);
    ShowDailyGems();
  }
}

void GameOverScreen::ShowDailyGems() {
  // Needs an unused offer and a tutorial beyond step 1.
  const bool canBeHad = Cache::IsGetGameOverDailyGem() == 0 && PlayerInfo::Instance().tutorialStep() > 1;
  gemsVideo->object().SetActive(canBeHad);
  if (canBeHad) gemsVideo->RefreshvideoBtn();
}

void GameOverScreen::watchADtoGetDailyGem() {
  // Counts the click even if there is no video to show. The keys are given in RewardAdSuc, not
  // here.
  OrvelApp::Statistics3(StatisticsEventOne::data_video, "click,gamegems");
  if (gemsVideo->ClickCheckVideoState() == RewardVideoState::Hasvideo) CheckRewardVideo::ShowVideoByloading(dailyGems, "gamegems", "gameoverscreen");
}

// ---- the ways out

void GameOverScreen::RefreshWaysOut() {
  upgradeHomeTip();
  CheckUpgraderRedPointTip();
  ShowDailyGems();
}

void GameOverScreen::upgradeHomeTip() {
  // With 3 pieces of news the button gets the "button_buy" sprite and a mark that says 3; with 0
  // it is plain and the mark is hidden.
  const int news = MenuNews::Count();
  homeSpr->SetSprite(news > 0 ? "button_buy" : "button_plain");
  homeNews->SetActive(news > 0);
  homeNewsLbl->SetText(Text(news));
}

void GameOverScreen::CheckUpgraderRedPointTip() {
  PlayerInfo& player = PlayerInfo::Instance();
  // Opening the upgrades from here silences this mark, but not the hint below, which depends on
  // the tutorial and on whether a power-up can still be increased.
  upgradeNews->SetActive(UIFooterHandler::UpgradeIsAffordable() && !clickUpgrade);
  upgradeHint->SetActive(player.tutorialStep() > 1 && player.CanIncreasePowerup());
}

void GameOverScreen::Menu() {
  // After a crazy runner game the way leads through its loading screen. The flag is cleared here,
  // so the next call goes to the menu.
  if (std::exchange(*CrazyRunner::InCrazyRunnerGame, false)) {
    if (TeamWorkData::InTeamWorkGame() == 0) preferences->Write("LastInCrazyRunner", 0);
    *CrazyRunnerLoading::intro = false;
    return UIScreenController::Instance().PushScreen("CrazyRunnerLoading");
  }
  TutorialController::DoActionIfInTheseSetp({1}, [] { OrvelApp::Statistics3(StatisticsEventOne::tutorial, "tutorial_action,clickmain"); });
  UIScreenController::Instance().PushScreen("FrontUI");
}

void GameOverScreen::OpenBattlePass() {
  // The button may be missing or not have been set up. The battle pass is blocked by No_online,
  // the two events below by Finish.
  if (panel->battlePassbtn && panel->battlePassbtn->btstate != EventButtonState::No_online) UIScreenController::Instance().PushPopup("BattlePassPopup");
}
void GameOverScreen::OpenCrazy() {
  if (panel->crazyRunnerbtn && panel->crazyRunnerbtn->btstate != EventButtonState::Finish) UIScreenController::Instance().PushPopup("CrazyRunnerPopup");
}
void GameOverScreen::OpenTeam() {
  if (panel->teamBtn && panel->teamBtn->btstate != EventButtonState::Finish) UIScreenController::Instance().PushPopup("TeamWorkPopup");
}

}  // namespace play
