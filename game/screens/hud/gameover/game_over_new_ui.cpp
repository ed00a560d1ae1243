/*
 * Takes the result panel from the coin offer to the buttons that leave the screen. Show resets the
 * state, ShowDownGo opens the offer, and a refusal (OnClaimClick) or a watched video
 * (AfterDoubleCoins) leads to OnOfferAnswered. The flags for declined, accepted and moved then
 * decide whether the ticket still shrinks and whether the row at the foot plays its entrance. Init
 * must run first, because the panel uses its screen for the video and the exit buttons.
 */
#include "game/screens/hud/gameover/game_over_new_ui.h"

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/my_tween.h"
#include "engine/core/numbers.h"
#include "engine/core/text.h"
#include "engine/device/application.h"
#include "engine/motion/clip_player.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"
#include "engine/widgets/widget_tween.h"
#include "game/data/language_key.h"
#include "game/platform/orvel_app.h"
#include "game/platform/tavro_sdk.h"
#include "game/profile/player_info.h"
#include "game/progression/wheel/prize_wheel_popup.h"
#include "game/run/game.h"
#include "game/run/game_stats.h"
#include "game/run/run_coins.h"
#include "game/run/tutorial/tutorial_controller.h"
#include "game/run/world.h"
#include "game/screens/hud/gameover/game_over_screen.h"
#include "game/season/events/event_button.h"
#include "game/shop/videos/check_reward_video.h"
#include "game/ui/figures/ui_pos_scales_and_atlas.h"
#include "game/ui/kit/amount_text.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

DEFINE(GameOverNewUI)

namespace {

constexpr float defaultOfferY = -55, lowerOfferY = -85;  // of the offer's button
constexpr float cardSeconds = 0.15f;                     // how long the ticket takes to grow or shrink

/// Only after a new player's first run.
void ReportChoice(std::string_view choice) {
  if (TutorialController::RunnersPlayTimes() != 2) return;
  TutorialController::DoActionIfInTheseSetp({TutorialStep::EndTutorial}, [&] {
    OrvelApp::Statistics3(StatisticsEventOne::tutorial, "tutorial_action," + std::string(choice));
  });
}

}  // namespace

void GameOverNewUI::Init(GameOverScreen& screen) {
  gameOverScreen_ = screen;
  application->focusChanged.Add(this, &GameOverNewUI::OnFocusChanged);
  object().SetActive(false);
}

void GameOverNewUI::Show(bool counted) {
  object().SetActive(true);
  for (const Ref<Object>& each : {downGo, claimGo, claim2Go}) each->SetActive(false);
  // The offer must be hidden before this call, because FitCard reads whether downGo is active. The
  // ticket therefore starts at 652.
  FitCard(0);
  ShowOnly(nullptr);
  claimLbl2->SetKey(ToString(LanguageKey::UI_SCREEN_GAME_OVER_NO_THANKS));
  canAcceptOffer_ = declined_ = accepted_ = ticketHasMoved_ = false;
  // If there are coins that haven't been counted yet, the button to the menu is enabled later, by
  // OnOfferAnswered.
  closeSpr->SetEnabled(counted || GameStats::Instance().coins() == 0);
  GameStats::Instance().SetGameOverPlayLotteryCount(0);
  showFoot(false, true);
  if (!counted) return;
  ShowShrikAni();
  // ShowShrikAni shows the foot only after an accepted offer, and Show has just reset that flag,
  // so the foot needs its own call.
  showFoot(true, true);
}

void GameOverNewUI::Hide() {
  UIScreenController::Instance().HideTutorial();
  if (ClipState* shrink = GameoverShrink->State("shrink")) {  // back to its first frame
    GameoverShrink->Stop();
    shrink->SetEnabled(true);
    GameoverShrink->Sample();
    shrink->SetEnabled(false);
  }
  object().SetActive(false);
}

void GameOverNewUI::OnTryClick() { AdRequests::Watch({.owner = this, .rewardId = 10}); }
void GameOverNewUI::OnLotteryClick() { UIScreenController::Instance().PushPopup("LotteryPopup", ScreenUI::GameOverUI); }

// ---- the offer

void GameOverNewUI::ShowDownGo(int coins) {
  enum Choice { WithButton = 1, Lower };
  // A value of 1 shows claim2Go, and other values show claimGo. A value of 2 also lowers the offer
  // from -55 to -85.
  const int choice = TavroSdk::Instance().GetRemoteConfigInt("Show_endless_ui_next_btn_config");
  canAcceptOffer_ = true;
  downGo->SetActive(true);
  claim2Go->SetActive(choice == WithButton);
  claimGo->SetActive(choice != WithButton);  // so that there is always a way out
  MoveOfferTo(choice == Lower ? lowerOfferY : defaultOfferY);
  anim->Play();

  PlayerInfo& player = PlayerInfo::Instance();
  player.CheckGameOverDoubleCoinViewRate(coins);
  // The payment asks the same function with the same amount of coins, so the label promises what
  // the video is going to pay.
  doubleLbl->SetText("+" + AmountText(player.GetGameoverDoubleCoin(coins)));
  doubleViewGo->RefreshvideoBtn();
}

void GameOverNewUI::OnClaimClick() {
  // A second tap is ignored because declined_ is already set. canAcceptOffer_ stays true, which is
  // what lets the player still accept afterwards.
  if (!canAcceptOffer_ || std::exchange(declined_, true)) return;
  clock.timeScale = 1;
  ReportChoice("nothanks");
  OrvelApp::Statistics3(StatisticsEventOne::coins_get, "pickup", RunCoins::Claim());
  // This must come before OnOfferAnswered, which sets ticketHasMoved_ after a refusal. In the
  // other order the ticket would never shrink.
  ShowShrikAni();
  ShowEventOfRun();
  OnOfferAnswered();
}

void GameOverNewUI::OnDoubleClick() {
  if (!canAcceptOffer_) return;
  ReportChoice("doublecoins");
  OrvelApp::Statistics3(StatisticsEventOne::data_video, "click,coinsdouble");
  doubleViewGo->Watch(gameOverScreen_->DoubleCoinsVideo());
}

void GameOverNewUI::AfterDoubleCoins() {
  // Blocks both answers from now on, so a late tap can neither decline nor start another video.
  canAcceptOffer_ = false;
  accepted_ = true;
  OnOfferAnswered();
  // After an earlier refusal the ticket has already moved and the foot is left to the event, so
  // neither is played again here. Without one, both start now.
  ShowShrikAni();
  if (InSpecialMode()) ShowEventOfRun();
}

void GameOverNewUI::OnOfferAnswered() {
  claimGo->SetActive(false);
  claim2Go->SetActive(false);
  if (!accepted_) ticketHasMoved_ = true;
  // Must be up to date before MoveOfferTo, which fits the ticket to the visible content: 802 while
  // the offer remains after a refusal, 652 once it is accepted.
  downGo->SetActive(!accepted_);
  MoveOfferTo(defaultOfferY);  // the event's button appears below the offer
  closeSpr->SetEnabled(true);
}

void GameOverNewUI::MoveOfferTo(float y) {
  doubleViewGo->object().SetLocalPosition({0, y, 0});
  FitCard(cardSeconds);
}

/// The ticket ends below the offer, or below the ranking if there is no offer.
void GameOverNewUI::FitCard(float seconds) {
  constexpr float withoutOffer = 652, withOffer = 802;
  // An offer at -85 lies 30 below the default, so the ticket grows to 802 + 30 = 832.
  const float lower = defaultOfferY - doubleViewGo->object().localPosition().y;
  const float height = downGo->active() ? withOffer + lower : withoutOffer;
  // A tween that is still running would fight the new one over the height.
  Stop(fitting_);
  fitting_ = Start(myTween::RealtimeTo(seconds, static_cast<float>(card->height()), height,
                                       [this](float now) { card->SetHeight(RoundHalfEven(now)); }));
}

// ---- after the offer

EventButton* GameOverNewUI::EventOfRun() const {
  // The result may be null in either case, since the layout doesn't need to have these buttons.
  // Callers must check it.
  if (InSpecialMode()) return (CurrentWorld() == World::TeamWork ? teamBtn : crazyRunnerbtn).get();
  return PlayerInfo::Instance().tutorialStep() <= TutorialStep::EndTutorial ? nullptr : battlePassbtn.get();
}

void GameOverNewUI::ShowOnly(const EventButton* shown) {
  for (EventButton* event : {battlePassbtn.get(), crazyRunnerbtn.get(), teamBtn.get()}) {
    // A button that is already in the right state is left alone, so its fade doesn't play again. A
    // null `shown` matches no button and hides them all.
    if (!event || event->object().active() == (event == shown)) continue;
    event->object().SetActive(event == shown);
    if (event == shown) AlphaTween::FadeIn(event->object(), 0.15f);
  }
}

void GameOverNewUI::ShowEventOfRun() {
  // The event shows the foot through this callback when it is ready. Without an event nothing
  // would call it, so the foot is shown directly.
  if (EventButton* event = EventOfRun()) event->FreshGameoverUIBefore([this] { showFoot(true, false); });
  else showFoot(true, false);
}

void GameOverNewUI::FreshEventOfRun() {
  EventButton* event = EventOfRun();
  if (event && event->Running() && !event->isFilling()) event->FreshGameoverUIAfter();
}

/// If the player leaves the app while the event's bar fills, the bar is up to date on the return.
void GameOverNewUI::OnFocusChanged(bool focus) {
  EventButton* event = EventOfRun();
  if (!focus || !event || !event->Running() || footShown_) return;
  event->FreshGameoverUIAfter();
  showFoot(true, false);
}

void GameOverNewUI::ShowShrikAni() {
  if (accepted_ && !declined_) showFoot(true, true);
  ShowOnly(EventOfRun());
  if (!ticketHasMoved_) GameoverShrink->Play("shrink");
}

void GameOverNewUI::showFoot(bool show, bool forceshow) {
  // Lets several paths ask for the foot, such as the event's callback after an accepted offer,
  // without restarting its entrance.
  if (show && footShown_ && !forceshow) return;
  footShown_ = show;
  // Hidden even when it is about to be shown: PlayFootAnim switches the row on again after its
  // short wait.
  foot_anim->object().SetActive(false);
  if (show) Start(PlayFootAnim());
}

Routine GameOverNewUI::PlayFootAnim() {
  co_await Seconds(0.2);
  const PlayerInfo& player = PlayerInfo::Instance();
  // Decided once, before the clip plays, so that ReadyTutorial and the finger after the clip
  // depend on the same answer.
  const bool inTutorial = player.tutorialStep() == TutorialStep::EndTutorial && player.closeTutorialStep() == 0;
  if (inTutorial) UIScreenController::Instance().ReadyTutorial();
  foot_anim->object().SetActive(true);
  gameOverScreen_->RefreshExitButtons();  // the coins have been paid by now
  foot_anim->Play();
  co_await Seconds(foot_anim->clip->length);
  if (inTutorial) PointAtExitButton();
}

/// Points at the button to the menu, where the player can choose an outfit.
void GameOverNewUI::PointAtExitButton() {
  // With the step at 1, the check in PlayFootAnim fails the next time, so the finger isn't shown
  // again.
  PlayerInfo::Instance().closeTutorialStep.Set(1);
  const FingerPose& finger = UIPosScalesAndAtlas::Instance().gameOverUpgradeFinger;
  UIScreenController::Instance().ShowTutorial(Copy(*closeGo, closeGo->parent()), finger.OffsetOn(object()),
                                              finger.angle);
}

}  // namespace play
