/*
 * Offers a revive for free, for keys or for a video, and ends the run when the time is up. Show
 * builds the offer and starts CountDown. Whatever finishes the offer goes through End, which
 * succeeds only once for each Show, so a tap, the time limit and a finished video can't all take
 * effect. A revive then goes on to ContinueRun, a refusal through GiveUp. The gift chosen here is
 * only a promise; IngameScreen starts it after its countdown.
 */
#include "game/screens/hud/ingame/save_me_popup.h"

#include <algorithm>
#include <vector>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/random.h"
#include "engine/core/text.h"
#include "engine/widgets/anchor.h"
#include "engine/widgets/controls/button.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"
#include "game/data/language_key.h"
#include "game/data/strings.h"
#include "game/data/upgrades.h"
#include "game/platform/orvel_app.h"
#include "game/platform/tavro_sdk.h"
#include "game/profile/player_info.h"
#include "game/profile/save_together.h"
#include "game/run/game.h"
#include "game/run/game_stats.h"
#include "game/run/revive/revive.h"
#include "game/run/revive/save_me_manager.h"
#include "game/run/tutorial/tutorial_controller.h"
#include "game/screens/hud/ingame/ingame_screen.h"
#include "game/shop/ads/ad_requests.h"
#include "game/shop/purchases/price_tag.h"
#include "game/shop/purchases/purchase_handler.h"
#include "game/social/rivals/highest_score_helper.h"
#include "game/social/rivals/highest_score_helper_daily.h"
#include "game/social/rivals/highest_score_system.h"
#include "game/startup/global_init.h"
#include "game/track/laying/track_controller.h"
#include "game/ui/kit/amount_text.h"
#include "game/ui/kit/countdown.h"
#include "game/ui/ui_screen_controller.h"
#include "game/ui/widgets/text_color.h"

namespace play {

DEFINE(SaveMePopup)

namespace {

void ShowPauseButton(bool visible) {
  IngameScreen* hud = IngameScreen::Instance();
  // The HUD can exist while another screen is on top; its button is then left as it is.
  if (hud && UIScreenController::Instance().GetTopScreenName() == "IngameUI") hud->SetPauseButtonVisibility(visible);
  else LogError("IngameScreen == NULL");
}

bool IsAway() { return !UIScreenController::Instance().GameIsFocused(); }

/// Reports how a new player answers the first offer of a revive.
void ReportFirstAnswer(std::string_view answer) {
  const bool firstRun = TutorialController::RunnersPlayTimes() == 1;
  TutorialController::DoActionIfInTheseSetp(
      {TutorialStep::EndTutorial}, [&] { OrvelApp::Statistics3(StatisticsEventOne::tutorial, answer); }, firstRun);
}

}  // namespace

// ---- the offer

void SaveMePopup::Show() {
  UIBaseScreen::Show();
  open_ = true;
  timeLeft_ = ANIMATION_DURATION;
  *SaveMeManager::IS_PURCHASE_RUNNING_INGAME = true;
  TavroSdk::Instance().SetBACK_HOME_AD_TIME(true);

  ShowNextScore();
  ShowPauseButton(false);
  saveMePrice->GetAbove<PriceTag>(true)->Show(Currency::Keys, SaveMeManager::GetNumberOfKeysToSaveMe());
  // Passes a function instead of a number, so the label follows timeLeft_ even when a video or the
  // player's absence holds it.
  timeLabel->Get<Countdown>()->Run([this] { return Duration::Seconds(timeLeft_); });
  // The order matters: Arrange measures the rows and buttons that ShowNextScore and ChooseButtons
  // have switched, and ChooseGift looks at the video button.
  ChooseButtons();
  Arrange();
  ChooseGift();
  Start(CountDown());
}

void SaveMePopup::ChooseButtons() {
  GameStats& stats = GameStats::Instance();
  const bool isFree = stats.reviveCount > 0;
  if (isFree) --stats.reviveCount;  // the offer alone uses it up
  constexpr int maxPrice = 300;
  // A free revive stands alone. Otherwise a video, if there is one, is shared with keys only when
  // numberOfViewInCurrentRun() is above 0 and numberOfUsedKeysInCurrentRun() is at most 300: at
  // 301 the video stands alone. Without a video, keys are offered whatever was used, so at least
  // one button is shown.
  const bool video = !isFree && TavroSdk::Instance().HasRewardAd() && GlobalInit::CheckNetwork();
  const bool both = video && SaveMeManager::numberOfViewInCurrentRun() > 0 &&
                    SaveMeManager::numberOfUsedKeysInCurrentRun() <= maxPrice;
  const bool keys = !isFree && (!video || both);

  FreeBtn->SetActive(isFree);
  WatchVideoBtn->SetActive(video);
  UseKeysBtn->SetActive(keys);
  if (video) OrvelApp::Statistics3(StatisticsEventOne::data_video, "show,saveme");
}

/// Closes the gaps that missing rows leave, and makes a single button wide.
void SaveMePopup::Arrange() {
  constexpr int minHeight = 506, rivalRow = 82, whyRow = 42;
  constexpr int wide = 460, narrow = 294, offsetX = 152, aboveEdge = 104;
  const bool video = WatchVideoBtn->active(), both = video && UseKeysBtn->active();
  why->SetActive(video);
  // With both extra rows the card is 506 + 82 + 42 = 630 high. Two buttons stand at -152 and 152,
  // and their width of 294 leaves a gap of 10; a single one stands at 0 and is 460 wide.
  card->SetHeight(minHeight + (rival->active() ? rivalRow : 0) + (video ? whyRow : 0));
  for (const auto& [button, x] : {std::pair{UseKeysBtn, -offsetX}, {WatchVideoBtn, offsetX}}) {
    button->Get<Anchor>()->offset = {both ? x : 0, aboveEdge + (video ? whyRow : 0)};
    button->Get<Anchor>()->Place();
    button->Get<Widget>()->SetWidth(both ? narrow : wide);
  }
}

/// Chooses the power-up that comes with the video. It has to fit the street ahead.
void SaveMePopup::ChooseGift() {
  const TrackController& track = *TrackController::Instance();
  // The magnet fits any track, so the list is never empty when OneOf draws from it.
  std::vector<PropType> fitting{PropType::coinmagnet};
  if (track.AllowFlypack1() && track.Has(TrackPieceType::Jetpack))
    fitting.insert(fitting.end(), {PropType::headstart2000, PropType::flypack});
  if (track.AllowFlypack2()) fitting.push_back(PropType::supershoes);

  const bool isGiven = WatchVideoBtn->active();
  propAnim->SetActive(isGiven);
  PropType& gift = *SaveMeManager::propType;
  // Without a video the promise is cleared. A free revive relies on this, because otherwise
  // IngameScreen would start a gift left from an earlier offer.
  gift = isGiven ? random.OneOf(fitting) : PropType::_notset;
  if (isGiven) propIcon->SetSprite(Upgrades::upgrades().at(gift).iconName);
}

void SaveMePopup::ShowNextScore() {
  using Key = LanguageKey;
  const HighestScoreHelper_Daily* daily = HighestScoreHelper_Daily::Instance();
  std::string gap, whom;
  Key words = Key::DAILY_CHALLENGE_BEAT;

  // The day's next tier takes precedence; rivals are considered only when there is none.
  if (const std::optional<int> toTier = daily ? daily->GapToNext() : std::nullopt) {
    gap = AmountText(*toTier);
    whom = Strings::Get(daily->title());
  } else if (const HighestScoreHelper* rivals = HighestScoreHelper::Instance()) {
    if (const auto target = rivals->NextToPass()) {
      gap = AmountText(target->gap);
      // The label interprets markup, and a player's name could contain some.
      whom = Label::EscapeMarkup(target->playerName);
    }
    if (!HighestScoreSystem::Instance().isDailyChallenge) words = Key::SAVE_ME_PK_LAB;
  }
  // An empty gap means that neither source has a target left. The row then disappears, and Arrange
  // makes the card lower.
  rival->SetActive(!gap.empty() && PlayerInfo::Instance().tutorialCompleted());
  RankPkLab->SetText(
      TextColor::SetTwoColorText_InOneLanguageKey(Strings::Get(words), gap, whom, "FFDF00", "FFDF00", false));
}

// ---- the time limit

Routine SaveMePopup::CountDown() {
  constexpr float lateTap = 0.2f;  // so that a tap at the last moment still counts
  // The clock is clamped and stands at zero during the extra 0.2 s, while the buttons still work.
  for (; timeLeft_ > -lateTap; co_await NextFrame()) {
    ShowClock();
    if (!VideoHoldsClock() && !IsAway()) timeLeft_ -= clock.frameTime;
  }
  GiveUp();
}

void SaveMePopup::ShowClock() {
  clockSprite->fillAmount = std::clamp(timeLeft_ / ANIMATION_DURATION, 0.0f, 1.0f);
  UseKeysBtn->Get<Button>()->SetUsable(AcceptsKeys());
}

void SaveMePopup::OnGainFocus() {
  UIBaseScreen::OnGainFocus();
  clock.timeScale = 1;
}
void SaveMePopup::OnLooseFocus() {
  UIBaseScreen::OnLooseFocus();
  // Stops what counts in frameTime, CountDown included, while something else covers the offer.
  clock.timeScale = 0;
}

// ---- the answers

void SaveMePopup::OnFreeReviveClick() {
  if (End()) ContinueRun();
}

void SaveMePopup::OnClick() {
  if (!open_ || !AcceptsKeys()) return;
  const int price = SaveMeManager::GetNumberOfKeysToSaveMe();
  // If the keys don't suffice, open_ stays true and the offer remains, so the player can buy some
  // and tap again.
  if (!PlayerInfo::Instance().Spend(Currency::Keys, price, "saveme"))
    return PurchaseHandler::PurchaseKeysIfNeeded(price);

  SaveTogether();  // now, because a moving run would delay it
  End();
  ++GameStats::Instance().gemssavemeUseInGame;
  SaveMeManager::IncrementNumberOfUsedKeys();
  *SaveMeManager::propType = PropType::_notset;
  ContinueRun();
}

void SaveMePopup::WatchVideoOnClick() {
  if (!open_) return;
  ReportFirstAnswer("tutorial_action,saveme");
  OrvelApp::Statistics3(StatisticsEventOne::data_video, "click,saveme");
  // Nothing ends yet: the popup stays open and its clock stands while the request waits. Only
  // onWatched revives; without it the offer goes on with the time that was left.
  AdRequests::Watch(
      {.owner = this, .rewardId = 3, .onWatched = [this] { ReviveForVideo(); }, .showLoadingPopup = false});
}

void SaveMePopup::ReviveForVideo() {
  // The video may finish after the offer has ended in another way. It then neither counts nor
  // revives.
  if (!End()) return;
  OrvelApp::Statistics3(StatisticsEventOne::data_video, "success,saveme");
  ++GameStats::Instance().adsavemeUseInGame;
  SaveMeManager::CountVideo();
  ContinueRun();
}

bool SaveMePopup::VideoHoldsClock() const { return AdRequests::IsWaiting(*this); }

void SaveMePopup::Decline() {
  // Declining is refused during the first second, so that a tap still meant for the run doesn't
  // discard the offer. While a video is awaited, this limit doesn't apply.
  if (!open_ || (timeLeft_ >= ANIMATION_DURATION - 1 && !VideoHoldsClock())) return;
  ReportFirstAnswer("tutorial_action,nosaveme");
  GiveUp();
}

void SaveMePopup::GiveUp() {
  // Disabled comes here after a revive too. End then returns false, which keeps the continued run
  // from being ended.
  if (!End()) return;
  UIScreenController::Instance().DimUntilGameOver();
  SaveMeManager::ResetSaveMeForNewRun();
  if (Revive* revive = Revive::Instance()) revive->SendSkipRevive();
}

void SaveMePopup::ContinueRun() {
  ShowPauseButton(true);
  Revive::Instance()->SendRevive();
}

// ---- closing

bool SaveMePopup::End() {
  // Cleared before Close, because closing leads to Disabled and through GiveUp back to this line,
  // where the second entry must stop.
  if (!std::exchange(open_, false)) return false;
  *SaveMeManager::IS_PURCHASE_RUNNING_INGAME = false;
  // Ends CountDown as well, which would otherwise go on spending time on an offer already
  // answered.
  StopRoutines();
  if (!onFocus()) clock.timeScale = 1;  // a popup over this one has stopped the time
  Close();
  return true;
}

/// Ends the run even if something else has closed the popup, because otherwise the run would wait for an answer
/// forever.
void SaveMePopup::Disabled() {
  GiveUp();
  TavroSdk::Instance().SetBACK_HOME_AD_TIME(false);
}

}  // namespace play
