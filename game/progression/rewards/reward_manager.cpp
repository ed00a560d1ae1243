/*
 * Manages the queue of uncelebrated rewards, which lives in PlayerInfo. Rewards enter through
 * AddRewardToUnlock, celebrations get copies of the list, and a reward leaves through
 * RewardPayedOut. Two shared flags choose what the next celebration contains. Payment and removal
 * are separate steps, so Credit can pay a reward again without changing the queue.
 */
#include "game/progression/rewards/reward_manager.h"

#include <algorithm>
#include <limits>

#include "engine/core/clock.h"
#include "engine/core/log.h"
#include "engine/core/random.h"
#include "game/profile/player_info.h"
#include "game/profile/save_together.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

namespace {

const PendingRewards& Pending() { return PlayerInfo::Instance().pendingRewards(); }

// Origin and type have to match: a trial board whose origin is a character unlock doesn't count as
// a trial.
bool IsTrial(const CelebrationReward& reward) {
  return (reward.origin == CelebrationRewardOrigin::CharacterUnlock &&
          reward.rewardType == CelebrationRewardType::trialCharacter) ||
         (reward.origin == CelebrationRewardOrigin::HelmetUnlock &&
          reward.rewardType == CelebrationRewardType::trialHelm);
}

}  // namespace

void RewardManager::AddRewardToUnlock(CelebrationReward reward) {
  if (reward.origin == CelebrationRewardOrigin::Notset || reward.rewardType == CelebrationRewardType::_notset) {
    LogWarning("RewardManager You can't add a not set reward to unlock");
    return;
  }
  // An id below 1 means that none was given yet. The random part helps to tell apart rewards
  // queued at the same tick. Only rewards that arrive with an id are checked for duplicates, so
  // adding one without an id twice queues it twice.
  if (reward.Uid < 1) reward.Uid = clock.local().ticks() + random.Below(std::numeric_limits<int>::max());
  else if (std::ranges::find(Pending(), reward.Uid, &CelebrationReward::Uid) != Pending().end()) return;
  PlayerInfo::Instance().AddPendingReward(reward);
  PlayerInfo::Instance().SaveIfImmediatelyDirty();
}

void RewardManager::CelebrateUnlockByTokens(CharacterType type, int outfit) {
  UIScreenController::Instance().ShowUnlockAnimationForCharacter(type, outfit, true, true);
}

std::vector<CelebrationReward> RewardManager::GetRewardsToUnlockForCelebration() {
  const std::optional<CelebrationReward>& last = PlayerInfo::Instance().lastAddedReward;
  // If no last added reward is known, the whole queue is returned even while the flag is false.
  if (last && !*canShowMultipleQueuedCelebrations) return {*last};
  return Pending();
}

std::vector<CelebrationReward> RewardManager::GetTrialRewardsToUnlock() {
  std::vector<CelebrationReward> trials;
  std::ranges::copy_if(Pending(), std::back_inserter(trials), IsTrial);
  return trials;
}

std::vector<CelebrationReward> RewardManager::GetNextCelebration() {
  // `onlyTrials` takes precedence: while it is set, canShowMultipleQueuedCelebrations has no
  // effect.
  return *onlyTrials ? GetTrialRewardsToUnlock() : GetRewardsToUnlockForCelebration();
}

int RewardManager::rewardsToUnlockCount() { return static_cast<int>(Pending().size()); }

void RewardManager::PayoutNonChestRewards() {
  for (const CelebrationReward& reward : std::vector(Pending()))  // a copy, since each payment changes the queue
    if (!IsRewardChest(reward)) PayoutCelebrationReward(reward);
}

void RewardManager::PayoutCelebrationReward(const CelebrationReward& reward) {
  Credit(reward);
  RewardPayedOut(reward);
}

void RewardManager::Credit(const CelebrationReward& reward) {
  PlayerInfo& player = PlayerInfo::Instance();
  switch (reward.rewardType) {
    case CelebrationRewardType::coins: player.EarnCoins(reward.amount); break;
    case CelebrationRewardType::keys: player.Add(Currency::Keys, reward.amount); break;
    case CelebrationRewardType::powerup: player.IncreaseUpgradeAmount(reward.powerupType, reward.amount); break;
    case CelebrationRewardType::symbol: player.CollectSymbol(reward.characterType, reward.amount); break;
    // Types that end here change no balance, yet PayoutCelebrationReward still removes them from
    // the queue.
    default: break;  // already given by the code that queued it
  }
  SaveTogether();
}

void RewardManager::RewardPayedOut(const CelebrationReward& reward) {
  PlayerInfo::Instance().RemovePendingReward(reward);
}

bool RewardManager::IsRewardChest(const CelebrationReward& reward) {
  return reward.origin == CelebrationRewardOrigin::Chest || reward.origin == CelebrationRewardOrigin::SuperChest;
}

}  // namespace play
