#pragma once

#include <vector>

#include "engine/core/global.h"
#include "game/progression/rewards/celebration_reward.h"

namespace play {

/// The queue of rewards that wait for their full-screen celebration. The profile keeps it over restarts.
struct RewardManager {
  /// Gives the reward its place and identity. If it is pending already, or isn't set, nothing changes.
  static void AddRewardToUnlock(CelebrationReward reward);
  /// A character (outfit 0) or an outfit that collected tokens have bought: queues it, and the screen that shows it.
  static void CelebrateUnlockByTokens(CharacterType type, int outfit);
  /// What the next celebration shows: all that wait, or only the reward added last.
  static std::vector<CelebrationReward> GetRewardsToUnlockForCelebration();
  static std::vector<CelebrationReward> GetTrialRewardsToUnlock();  // characters and boards to try out
  static std::vector<CelebrationReward> GetNextCelebration();       // the one or the other, by onlyTrials
  static inline Global<bool> onlyTrials;
  static bool CheckTrialRewardsToUnlock() { return !GetTrialRewardsToUnlock().empty(); }
  static int rewardsToUnlockCount();

  static void PayoutNonChestRewards();                                   // all of them, without a celebration
  static void PayoutCelebrationReward(const CelebrationReward& reward);  // and removes it
  static void Credit(const CelebrationReward& reward);                   // only pays it: the double
  static void RewardPayedOut(const CelebrationReward& reward);           // only removes it
  static bool IsRewardChest(const CelebrationReward& reward);            // mini chests are none

  /// Whether a celebration shows all that wait. Until then, only a new start makes it do so.
  static inline Global<bool> canShowMultipleQueuedCelebrations;
};

}  // namespace play
