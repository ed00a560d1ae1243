/*
 * Carries the result screen from its entrance to the coin offer in a chain of routines.
 * SetupAfterChest sets the first range, CountUpCoins counts through it and starts
 * CountUpBonusCoins, and that one makes the offer when it is done. PayAndCountUpMoreCoins runs
 * later, once a video has been watched. They hand the amounts on through coinsFrom_ and coinsTo_:
 * each stage starts where the one before ended.
 */
#include "engine/core/clock.h"
#include "engine/core/maths.h"
#include "engine/core/numbers.h"
#include "engine/core/object.h"
#include "engine/core/text.h"
#include "engine/device/touches.h"
#include "engine/motion/clip_player.h"
#include "engine/widgets/text/label.h"
#include "engine/widgets/widget_tween.h"
#include "game/platform/orvel_app.h"
#include "game/presentation/audio/score_counter_sound_player.h"
#include "game/profile/player_info.h"
#include "game/progression/missions/tasks_manager.h"
#include "game/run/game_stats.h"
#include "game/run/run_coins.h"
#include "game/run/run_settlement.h"
#include "game/screens/hud/gameover/game_over_new_ui.h"
#include "game/screens/hud/gameover/game_over_screen.h"
#include "game/ui/kit/amount_text.h"
#include "game/ui/ui_screen_controller.h"

// The second half of the result: the score and the coins count up, the coins are doubled, and a video brings more.

namespace play {

namespace {

// The curve starts and ends slowly. From 0 to 200, a progress of 0.25 gives the factor 0.15625 and
// shows 31, and 0.5 shows 100. Subtracting in double keeps a large range from overflowing an int.
void ShowNumber(Label& label, int from, int to, float progress) {
  const double t = std::clamp(progress, 0.0f, 1.0f);
  label.SetText(AmountText(RoundHalfEven(from + (static_cast<double>(to) - from) * t * t * (3 - 2 * t))));
}

/// More coins take longer to count.
float SecondsFor(int coins, float maxSeconds) { return Lerp(0.3f, maxSeconds, static_cast<float>(coins) / 200); }

}  // namespace

void GameOverScreen::SetupAfterChest() {
  // Prepare sets the flag for a new run. Clearing it here makes further calls for the same run do
  // nothing.
  if (!std::exchange(awaitsCountUp_, false)) return;
  coinsFrom_ = 0;
  coinsTo_ = GameStats::Instance().coins();
  bonus->object().SetActive(false);
  resultGroup->SetActive(true);
  entrance->Play();
  entrance->Sample();  // the numbers may be drawn before the clip's next step
}

void GameOverScreen::StartCountUpCoins() {
  ShowRunner();
  if (coinsTo_ != 0) {
    Start(CountUpCoins());
    return;
  }
  // Without coins there is nothing to count or double, so the offer is skipped and the buttons at
  // the foot can appear straight away.
  ShowNumber(*scoreLbl, 0, runResult->score, 1);
  panel->ShowShrikAni();
  panel->ShowEventOfRun();
}

/// A tap makes the numbers jump to their final values.
Routine GameOverScreen::CountUpNumbers(float seconds, bool withScore) {
  const int score = runResult->score;
  sounds_->PlayCoinSound(0);
  for (float progress = 0; progress < 1 && !touches->pressed(); progress += clock.frameTime / seconds) {
    if (withScore) ShowNumber(*scoreLbl, 0, score, progress);
    ShowNumber(*coinLbl, coinsFrom_, coinsTo_, progress);
    co_await NextFrame();
  }
  sounds_->StopScoreSound();
  // The loop can end on a tap or between two steps, so the exact final values are written here.
  if (withScore) ShowNumber(*scoreLbl, 0, score, 1);
  ShowNumber(*coinLbl, coinsFrom_, coinsTo_, 1);
}

Routine GameOverScreen::CountUpCoins() {
  countingUpCoins_ = true;
  ShowNumber(*coinLbl, 0, 0, 0);
  co_await Seconds(0.2);
  co_await CountUpNumbers(1, true);
  countingUpCoins_ = false;
  scoreSwell->ToStart();
  scoreSwell->PlayForward();
  Start(CountUpBonusCoins());
}

Routine GameOverScreen::CountUpBonusCoins() {
  bonus->Get<Label>()->SetText(AmountText(coinsTo_) + " " + FactorText(RunCoins::factor));
  bonus->object().SetActive(true);
  bonus->Play();
  coinEffect->Play();
  // The old target becomes the new start. A run with 100 coins that is worth 150 after the bonus
  // counts from 100 to 150. coinAfterBonus_ keeps the 150 as the base for the doubling.
  coinsFrom_ = coinsTo_;
  coinsTo_ = coinAfterBonus_ = runResult->coins;
  co_await NextFrame();  // so that the tap that ended the first count doesn't end this one, too
  co_await CountUpNumbers(SecondsFor(coinsTo_, 3), false);
  panel->ShowDownGo(coinsTo_);
  co_await Seconds(0.1);
  AskForRating();
}

Routine GameOverScreen::PayAndCountUpMoreCoins() {
  PlayerInfo& player = PlayerInfo::Instance();
  const int extra = player.GetGameoverDoubleCoin(coinAfterBonus_);
  // The payment comes before the first wait, so the count below only displays it. The mission and
  // the statistics use the amount that Claim returns, while the label goes by `extra`.
  const int credited = RunCoins::Claim(extra);
  TasksManager::Instance().PlayerDidThis(TaskTarget::EarnCoin, credited);
  OrvelApp::Statistics3(StatisticsEventOne::coins_get, "pickup", credited);

  bonus->object().SetActive(false);
  coinEffect->Play();
  coinLbl->color = yellow;
  coinsFrom_ = coinsTo_;
  coinsTo_ = coinAfterBonus_ + extra;
  co_await CountUpNumbers(SecondsFor(coinsTo_, 1.5f), false);
}

void GameOverScreen::DoubleCoinsSet() {
  coinLbl->SetText(AmountText(2 * GameStats::Instance().coins()));
  coinLbl->color = yellow;
}

void GameOverScreen::ShowResult() {
  resultGroup->SetActive(true);
  ShowRunner();
  ShowNumber(*scoreLbl, 0, runResult->score, 1);
  // coinsTo_ still holds the target of the last count, including coins from a video.
  ShowNumber(*coinLbl, 0, coinsTo_, 1);
}

void GameOverScreen::AskForRating() {
  const PlayerInfo& player = PlayerInfo::Instance();
  if (player.numberOfRuns() == 2 && player.IsCanshowRate()) UIScreenController::Instance().QueuePopup("RatingPopup");
}

}  // namespace play
