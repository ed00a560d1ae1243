/*
 * Controls the life of the result screen: what happens when it opens, gains or loses focus, and
 * closes. Show prepares a new run once and then either opens the run's rewards, whose popups end
 * in SetupAfterChest, or shows the final numbers at once. awaitsCountUp_ tells these two cases
 * apart. The screen also pays for watched videos and keeps the marks on the exit buttons current,
 * while the offer and the foot are left to the panel. Hide settles the coins and undoes the global
 * switches that Show has set.
 */
#include "game/screens/hud/gameover/game_over_screen.h"

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/motion/clip_player.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"
#include "engine/widgets/widget_tween.h"
#include "game/data/language_key.h"
#include "game/data/strings.h"
#include "game/modes/worlds/crazy_runner_loading.h"
#include "game/net/cache.h"
#include "game/platform/orvel_app.h"
#include "game/platform/tavro_sdk.h"
#include "game/presentation/audio/score_counter_sound_player.h"
#include "game/profile/player_info.h"
#include "game/progression/levels/level_up_task_popup.h"
#include "game/progression/notices/ui_slider_in_controller.h"
#include "game/progression/rewards/free_reward_manager.h"
#include "game/progression/rewards/no_network_get_popup.h"
#include "game/progression/rewards/reward_manager.h"
#include "game/run/game.h"
#include "game/run/game_stats.h"
#include "game/run/run_coins.h"
#include "game/run/run_settlement.h"
#include "game/run/tutorial/tutorial_controller.h"
#include "game/screens/hud/gameover/chest_chain.h"
#include "game/screens/hud/gameover/game_over_new_ui.h"
#include "game/screens/menu/main/menu_news.h"
#include "game/screens/menu/shop/ui_footer_handler.h"
#include "game/season/events/event_button.h"
#include "game/season/words/daily_words_data.h"
#include "game/season/words/spelled_word.h"
#include "game/shop/ads/ad_strategy.h"
#include "game/shop/videos/check_reward_video.h"
#include "game/social/honour/gameover_hornor_rank.h"
#include "game/social/honour/hornor_score.h"
#include "game/social/rivals/highest_score_system.h"
#include "game/ui/figures/ui_model_controller.h"
#include "game/ui/kit/amount_text.h"
#include "game/ui/ui_screen_controller.h"
#include "game/ui/widgets/number_sprite.h"

namespace play {

DEFINE(GameOverScreen)

namespace {

void ShowBond(const OptionalRef<Label>& label, int percent) {
  if (!label) return;
  // A bond of 0 percent hides its label. The label itself is optional, hence the check above.
  label->object().SetActive(percent > 0);
  label->SetText(Format(Strings::Get(LanguageKey::BOND_BUFF_GAMEOVER), percent));
}

}  // namespace

void GameOverScreen::Init() {
  UIBaseScreen::Init();
  sounds_ = Get<ScoreCounterSoundPlayer>();
  // Remembered before a doubled amount can turn the label yellow. Prepare restores it for the next
  // run.
  coinColor_ = coinLbl->color;
  panel->Init(*this);
}

// ---- shown

void GameOverScreen::Show() {
  // Showing a screen that is already open only resumes it. Hide clears the flag, so the next Show
  // runs in full again.
  if (std::exchange(isShown_, true)) return Resume();
  // The mark sits on the run's result, not on the screen. If the same result is opened again after
  // Hide, it is neither prepared nor are its scores sent a second time.
  const bool isNew = !std::exchange(runResult->isShown, true);
  PlayerInfo::Instance().lastScreenIsGameOver = true;
  TutorialController::DoNowTutorialStep(TutorialStep::AfterLookOverTheTaskScreen,
                                        [] { TutorialController::canshowrankpoptip.Set(1); });
  TavroSdk::Instance().SetBACK_HOME_AD_TIME(false);

  UIBaseScreen::Show();
  if (isNew) {
    // Must come before the panel is shown, because it sets awaitsCountUp_, which the panel and the
    // branch below depend on.
    Prepare();
    RunSettlement::SendScores();
  }
  ShowRankOrWord();
  TavroSdk::Instance().BACK_HOME_AD_ENABLE = false;
  // Holds back the notices that slide in until Hide releases them.
  UISliderInController::SetStop(true);
  UpdateHomeNews();

  panel->Show(!awaitsCountUp_);
  // The flag stays set if the screen was closed before the count began. Opening it again then
  // returns to the rewards instead of showing numbers that were never counted.
  if (awaitsCountUp_) OpenRunRewards();
  else ShowResult();
}

void GameOverScreen::Prepare() {
  PlayerInfo& player = PlayerInfo::Instance();
  player.gameOverFullAdCount.Set(player.gameOverFullAdCount() + 1);
  // Stays hidden behind the rewards and chests until SetupAfterChest brings it in.
  resultGroup->SetActive(false);
  titleLbl->SetKey(ToString(LanguageKey::UI_SCREEN_GAME_OVER_TITLE));
  scoreTitleLbl->SetKey(ToString(LanguageKey::UI_POPUP_LEVEL_UP_SCORE));
  multiplier->SetLevelNumber(player.multiplier());
  scoreLbl->SetText("0");
  coinLbl->SetText("0");
  coinLbl->color = coinColor_;
  keyLbl->SetText(ToString(GameStats::Instance().saveMeSymbolPickup()));
  newBest->SetActive(runResult->isBest);
  if (runResult->isBest) HighestScoreSystem::Instance().End(runResult->score);
  ShowBond(coinBond, runResult->coinBond);
  ShowBond(scoreBond, runResult->scoreBond);
  awaitsCountUp_ = true;
}

void GameOverScreen::OpenRunRewards() {
  // When the celebrations close, ChestChain::GoOnAfter opens the first chest. Without celebrations
  // nothing would trigger that, so the chain is started here.
  if (RewardManager::rewardsToUnlockCount() > 0) UIScreenController::Instance().QueuePopup("CelebrationPopup");
  else ChestChain::OpenFirstChest();
}

void GameOverScreen::ShowRankOrWord() {
  const bool spelling = DailyWordsData::Instance().IsLetterMissing();
  hornorRank->object().parent()->SetActive(!spelling);
  dailyWordTip->object().SetActive(spelling);
  if (spelling) dailyWordTip->Show();
  // Even if the word hides the ranking, this requests the season's list and counts the players overtaken.
  *HornorScore::IsGameovered = true;
  Start(ShowRankWhenLoaded());
}

/// After a start, or after a time without a network, the ranking may still be on its way.
Routine GameOverScreen::ShowRankWhenLoaded() {
  // Data that arrives after 1 second leads to one Show at that moment. Data that arrives after 5
  // seconds leads to two: one at 2 seconds with what is there, and another when the list has come.
  // The limit is in real time, so a changed time scale doesn't affect it.
  constexpr double timeout = 2;
  const double end = clock.realTime + timeout;
  co_await Until([end] { return *HornorScore::GetServerData || clock.realTime >= end; });
  hornorRank->Show();
  if (*HornorScore::GetServerData) co_return;
  co_await Until([] { return *HornorScore::GetServerData; });  // for as long as the result is open
  hornorRank->Show();
}

void GameOverScreen::ShowRunner() {
  if (UIModelController* models = UIModelController::Instance()) {
    // The result may be drawn while the screen itself is inactive, so the models follow the
    // object's state instead of being switched on regardless.
    models->ActivateGameOverPopup(object().active());
    models->ActivateCelebrationHelmWithStripes(PlayerInfo::Instance().currentHelmet(), ModelScreen::GameOver);
  }
  runner->Play();
}

// ---- focus and hiding

void GameOverScreen::OnGainFocus() {
  UIBaseScreen::OnGainFocus();
  if (UIModelController* models = UIModelController::Instance()) models->ActivateGameOverPopup(true);
  // Reads the answer and resets it to true in one step, so that an answer of false leads to the
  // menu once and not on each later gain of focus.
  if (!std::exchange(NoNetworkGetPopup::answer->ToConnect, true)) UIScreenController::Instance().PushScreen("FrontUI");
  if (!PlayerInfo::Instance().hasRemoveAd())
    AdStrategy::ShowBanner(TavroSdk::POS_BANNER_MIDDLE_TOP, "ingame", "ingame");
  UpdateNews();
  LevelUp_TaskPopup::QueueIfDue();  // an upgrade may have completed a mission
}

void GameOverScreen::OnLooseFocus() {
  UIBaseScreen::OnLooseFocus();
  hornorRank->onClickHornorTipClose();
  UIScreenController::Instance().HideTutorial();  // otherwise the finger would cover the popup
}

void GameOverScreen::Suspend() {
  UIBaseScreen::Suspend();
  // While this is set, UpdateUpgradeNews keeps the mark on the upgrades hidden, even if one is
  // affordable.
  clickUpgrade = true;
}

void GameOverScreen::PrepareHide() {
  if (UIModelController* models = UIModelController::Instance()) models->ClearGameOverPopup();
}

void GameOverScreen::Hide() {
  isShown_ = false;
  RunCoins::Claim();  // pays the coins if the player hasn't tapped anything
  PlayerInfo::Instance().lastScreenIsGameOver = false;
  // An answer left at false would otherwise send the player to the menu as soon as the next result
  // gains focus.
  NoNetworkGetPopup::answer->ToConnect = true;
  hornorRank->onClickHornorTipClose();
  hornorRank->ResetSrollPanel();
  panel->Hide();
  if (!PlayerInfo::Instance().hasRemoveAd()) TavroSdk::Instance().BACK_HOME_AD_ENABLE = true;
  UIBaseScreen::Hide();
  UISliderInController::SetStop(false);  // last, so that waiting notices appear on the next screen
}

void GameOverScreen::Disabled() {
  if (UIModelController* models = UIModelController::Instance()) models->ActivateGameOverPopup(false);
  coinLbl->SetText(AmountText(coinsTo_));  // the player may open the upgrades while the coins still count up
  AdStrategy::CloseNativeAd();
}

// ---- videos

VideoRequest GameOverScreen::DoubleCoinsVideo() {
  // The panel's button and the confirmation popup both use this request, so a watched video has
  // one way to its payment, PayDoubleCoins.
  return {.owner = this, .rewardId = 4, .allowInterstitial = true, .onWatched = [this] { PayDoubleCoins(); }};
}

void GameOverScreen::PayDoubleCoins() {
  // Checked again when the video ends, because the offer may have been used since the request was
  // made. AfterDoubleCoins withdraws it, so a second video pays nothing.
  if (!panel->canAcceptOffer()) return;
  PlayerInfo& player = PlayerInfo::Instance();
  player.gameOverDoubleCoinsShowCountLastDay.Set(player.gameOverDoubleCoinsShowCountLastDay() + 1);
  Start(PayAndCountUpMoreCoins());
  panel->AfterDoubleCoins();
}

void GameOverScreen::ShowDailyGems() {
  // The button needs both: today's keys not yet taken, and a tutorial that is past EndTutorial.
  const bool isAvailable =
      Cache::NotGetGemAlready() && PlayerInfo::Instance().tutorialStep() > TutorialStep::EndTutorial;
  gemsVideo->object().SetActive(isAvailable);
  if (isAvailable) gemsVideo->RefreshvideoBtn();
}

void GameOverScreen::watchADtoGetDailyGem() {
  OrvelApp::Statistics3(StatisticsEventOne::data_video, "click,gamegems");
  gemsVideo->Watch({.owner = this, .rewardId = 20, .onWatched = [this] { PayDailyGems(); }});
}

void GameOverScreen::PayDailyGems() {
  // The button was checked when it was shown, but the payment happens after the video, so the
  // condition is tested again.
  if (!Cache::NotGetGemAlready()) return;
  constexpr int keys = 3;
  Cache::setDailyGem();
  FreeRewardManager::SetRewardType(RewardType::keys, "dailyGem", "get_daily_Gem", keys);
  // setDailyGem has marked the reward as taken by now, so this call hides the button.
  ShowDailyGems();
}

// ---- the exit buttons

void GameOverScreen::RefreshExitButtons() {
  // The panel calls this just before its foot appears. The upgrade mark depends on what the player
  // can afford, so it has to be computed after the payment.
  UpdateHomeNews();
  UpdateUpgradeNews();
  ShowDailyGems();
}

/// Popups can change all of this.
void GameOverScreen::UpdateNews() {
  panel->FreshEventOfRun();
  UpdateHomeNews();
  UpdateUpgradeNews();
}

void GameOverScreen::UpdateHomeNews() {
  homeTile->SetActive(MenuNews::HasDockNews());
  homeNews->ShowCount(MenuNews::Count());
}

void GameOverScreen::UpdateUpgradeNews() {
  PlayerInfo& player = PlayerInfo::Instance();
  // The two marks have different conditions: this one disappears once clickUpgrade is set, while
  // the hint below ignores that flag but waits for the end of the tutorial.
  upgradeNews->Show(UIFooterHandler::UpgradeIsAffordable() && !clickUpgrade);
  upgradeHint->SetActive(player.tutorialStep() > TutorialStep::EndTutorial && player.CanIncreasePowerup());
}

void GameOverScreen::Menu() {
  // A special mode returns to the normal world through its loading step. The tutorial report and
  // the direct way to the menu apply to normal runs.
  if (InSpecialMode()) return CrazyRunnerLoading::GoTo(World::Cities);
  TutorialController::DoActionIfInTheseSetp({TutorialStep::EndTutorial}, [] {
    OrvelApp::Statistics3(StatisticsEventOne::tutorial, "tutorial_action,clickmain");
  });
  UIScreenController::Instance().PushScreen("FrontUI");
}

void GameOverScreen::OpenBattlePass() {
  // The layout may lack this button, so it is checked before its state is read. An event in the
  // state No_online opens nothing. The two methods below work the same way.
  if (panel->battlePassbtn && panel->battlePassbtn->state() != EventButtonState::No_online)
    UIScreenController::Instance().PushPopup("BattlePassPopup");
}
void GameOverScreen::OpenCrazy() {
  if (panel->crazyRunnerbtn && panel->crazyRunnerbtn->state() != EventButtonState::No_online)
    UIScreenController::Instance().PushPopup("CrazyRunnerPopup");
}
void GameOverScreen::OpenTeam() {
  if (panel->teamBtn && panel->teamBtn->state() != EventButtonState::No_online)
    UIScreenController::Instance().PushPopup("TeamWorkPopup");
}

}  // namespace play
