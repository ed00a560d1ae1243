/*
 * Draws one tier in a list: its goal, its state and its part of the progress bar. The goal has to
 * be shown first, because ShowGoal notes the tier's index and FreshRewardState2 looks the tier up
 * by it.
 */
#include "game/modes/tiers/daily_challenge_cell.h"

#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/widgets/controls/bar.h"
#include "engine/widgets/text/label.h"
#include "game/modes/tiers/score_tiers.h"
#include "game/modes/tiers/tier_button.h"
#include "game/progression/rewards/scoring_reward.h"
#include "game/ui/kit/amount_text.h"

namespace play {

DEFINE(DailyChallengeCell)

namespace {

/// "12K" for 12,000 points, "1.5M" for 1,500,000
std::string ShortScore(int points) {
  // The limit itself already counts as a million, so 1,000,000 points are divided by a million and
  // end in "M".
  constexpr double million = 1e6;
  return points >= million ? DecimalText(points / million) + "M" : DecimalText(points / 1000.0) + "K";
}

}  // namespace

void DailyChallengeCell::FreshDailyReward(const ScoreTiers& tiers, int tier) {
  ShowGoal(tiers.At(tier), tiers.Threshold(tier));
}

void DailyChallengeCell::FreshRewardState2(const ScoreTiers& tiers, bool shownAsReached, std::function<void()> onPaid) {
  ShowState(tiers.At(curIdx_), shownAsReached, std::move(onPaid));
}

void DailyChallengeCell::ShowGoal(const Tier& tier, int points) {
  curIdx_ = tier.bit;
  needScore->SetText(ShortScore(points));
  ShowRewards(tier.rewards, rewards);
}

void DailyChallengeCell::ShowState(const Tier& tier, bool shownAsReached, std::function<void()> onPaid) {
  // The caller decides what looks reached, not the tier itself, so a list can reveal its progress
  // step by step.
  Complate_bg->SetActive(shownAsReached && !tier.IsClaimed());
  Get_bg->SetActive(tier.IsClaimed());
  if (forVideo) forVideo->SetActive(tier.isVideo && !tier.IsClaimed());
  if (!claim) return;
  // The rewards are copied into the callback, because the tier may be a temporary, as in
  // FreshRewardState2. With a claim button, `onPaid` must not be empty, since calling an empty
  // std::function throws.
  claim->Show(tier, shownAsReached, [this, won = tier.rewards, onPaid = std::move(onPaid)] {
    FlyRewards(won, rewards);
    onPaid();
  });
}

void DailyChallengeCell::ShowBar(float progress, bool withArrow) {
  constexpr float aboveTheBar = 20;
  const bool hasBar = progress > 0 || withArrow;
  next->SetActive(withArrow && progress < 1);
  goal->SetLocalPosition({0, hasBar ? aboveTheBar : 0, 0});
  slider->object().SetActive(hasBar);
  slider->SetValue(progress);
  yellowtip->SetActive(progress >= 1);
  bluetip->SetActive(progress < 1);
  arrow->SetActive(withArrow && progress < 1);
  const auto width = static_cast<float>(slider->Get<Widget>()->width());
  // Measured from the middle of the bar: at a progress of 0.25 and a width of 400, the arrow sits
  // at -100.
  arrow->SetLocalPosition({(progress - 0.5f) * width, arrow->localPosition().y, 0});
}

}  // namespace play
