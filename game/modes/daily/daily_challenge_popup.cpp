/*
 * Shows the day's best score, its tiers as a list, and a bar that grows towards the top tier.
 * Refresh asks FreshUnlockTime first, which may begin a new day, so the score and tiers that it
 * reads afterwards belong to the right day. The bar's last position is stored in GameStats, and
 * the next animation continues from there.
 */
#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/maths.h"
#include "engine/widgets/controls/bar.h"
#include "engine/widgets/controls/touch_area.h"
#include "engine/widgets/text/label.h"
#include "game/modes/daily/daily_challenge_datas.h"
#include "game/modes/tiers/daily_challenge_cell.h"
#include "game/profile/timers.h"
#include "game/run/game_stats.h"
#include "game/ui/kit/amount_text.h"
#include "game/ui/kit/count_up.h"
#include "game/ui/kit/countdown.h"
#include "game/ui/kit/list.h"
#include "game/ui/ui_base_screen.h"

namespace play {

/// "DailyChallengePopup" lists the day's score tiers. They can't be claimed here: a tap on a tier that is ready opens
/// "DailyTaskPopup".
class DailyChallengePopup : public UIBaseScreen {
  using Daily = DailyChallengeDatas;

 public:
  COMPONENT(DailyChallengePopup, HighScore, timeset, uiSlider, DailyChallengeCells, TopTipPop)
  ACTIONS(DailyChallengePopup, Refresh, onClickTopTip)
  Ref<Label> HighScore;
  Ref<Countdown> timeset;
  Ref<Bar> uiSlider;  // the day's best score on the way to the top tier
  Ref<List> DailyChallengeCells;
  Ref<Object> TopTipPop;

  void Init() override {
    UIBaseScreen::Init();
    InitializeCoinbox(false, true, true, true);
  }

  void Show() override {
    UIBaseScreen::Show();
    TopTipPop->SetActive(false);
    Refresh();
  }

  void Refresh() {
    timeset->object().SetActive(Daily::FreshUnlockTime() == Daily::DayState::Running);
    timeset->RunUntil(Daily::freshTime().NextFreeDTime());
    HighScore->SetText(AmountText(Daily::tiers.score()));
    DailyChallengeCells->Show<DailyChallengeCell>(Daily::tiers.RewardsScore().size(), &Fill);
    MoveToNowReward();
    // Refresh may run again while the bar is still moving, and two routines would both write to
    // it.
    StopRoutines();
    Start(CountUpSliderValue());
  }

  void onClickTopTip() { TopTipPop->SetActive(true); }

 private:
  static void Fill(DailyChallengeCell& cell, int tier) {
    // The number of tiers reached is also the index of the next one: at 2, tiers 0 and 1 are done,
    // and tier 2 has the bar.
    const int reached = Daily::tiers.GetHighestLevel();
    cell.FreshDailyReward(Daily::tiers, tier);
    cell.FreshRewardState2(Daily::tiers, tier < reached);
    cell.ShowBar(Daily::tiers.ProgressTo(tier, static_cast<float>(Daily::tiers.score())), tier == reached);
    cell.Get<TouchArea>()->SetEnabled(Daily::tiers.At(tier).IsReady());
  }

  void MoveToNowReward() { DailyChallengeCells->ScrollTo(Daily::tiers.GetHighestLevel()); }

  /// Fills the bar from where it ended last time. The higher the score, the longer this takes.
  Routine CountUpSliderValue() {
    constexpr int sliderMax = 1000;
    const int top = std::max(Daily::tiers.Threshold(Daily::scoreTierCount - 1), sliderMax);
    // Counts in thousandths of the bar. If the top tier needs 500,000, a step is 500 points, and a
    // score of 120,300 gives 240 steps. The maximum above keeps the divisor at 1 or more.
    const int to = std::min(Daily::tiers.score() / (top / sliderMax), sliderMax);
    // After a new day the stored position can be higher than the new target. The bar then starts
    // at the target instead of running backwards.
    const int from = std::min(GameStats::dailyHistorySliderValue(), to);
    // One second for an empty bar, two for 100 steps, and three for 200, a fifth of the bar.
    const float seconds = Lerp(1.0f, 3.0f, static_cast<float>(to) / (0.2f * sliderMax));
    co_await CountTo(to - from, seconds,
                     [=, this](int gained) { uiSlider->SetValue(static_cast<float>(from + gained) / sliderMax); });
    // Stored only after the count is complete, so a routine that is stopped early leaves the old
    // position for the next one.
    GameStats::dailyHistorySliderValue.Set(to);
  }
};
DEFINE(DailyChallengePopup)

}  // namespace play
