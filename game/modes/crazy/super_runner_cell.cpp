/*
 * Presents a step of a stage as a score tier on the shared DailyChallengeCell, with its goal,
 * claim state and bar. A step with exactly one reward shows it on RewardBH instead of in the
 * cell's own reward slots.
 */
#include "game/modes/crazy/super_runner_cell.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "game/modes/crazy/crazy_runner.h"
#include "game/modes/tiers/daily_challenge_cell.h"
#include "game/modes/tiers/tier.h"
#include "game/presentation/audio/audio_player.h"
#include "game/progression/rewards/scoring_reward.h"

namespace play {

DEFINE(SuperRunnerCell)

void SuperRunnerCell::Refresh(int step, std::function<void()> onPaid) {
  const Tier tier = CrazyRunner::StepAsTier(step);
  const int score = CrazyRunner::Score(), from = step > 0 ? CrazyRunner::S(step - 1) : 0, to = CrazyRunner::S(step);
  cell->ShowGoal(tier, to);
  cell->ShowState(tier, tier.isReached(), [onPaid = std::move(onPaid)] {
    AudioPlayer::Instance().PlaySound("Get_reward_sfx", false);
    onPaid();
  });
  // The share of the way from the previous step's score to this one's: between 100 and 300, a
  // score of 150 gives 0.25. The division is reached only if from < score < to, so it can't be by
  // zero.
  const float progress = score >= to     ? 1
                         : score <= from ? 0
                                         : static_cast<float>(score - from) / static_cast<float>(to - from);
  cell->ShowBar(progress, score >= from);

  const bool hasLargePrize = tier.rewards.size() == 1;
  RewardBH->object().SetActive(hasLargePrize);
  if (!hasLargePrize) return;
  ShowRewards({}, cell->rewards);
  RewardBH->FreshReward3(tier.rewards.front().type, tier.rewards.front().amount);
}

}  // namespace play
