#pragma once

#include <vector>

#include "engine/core/global.h"
#include "game/progression/rewards/celebration_reward.h"

namespace play {

/// The queue of rewards that wait for their full-screen celebration. It is saved in the profile.
struct RewardManager {
  /// Adds a reward to the queue, and gives it an id. Ignores a reward that is already there, or has no origin or type.
  static void AddRewardToUnlock(CelebrationReward reward);
  /// Queues the celebration of a character (outfit 0) or an outfit that the player has unlocked with tokens.
  static void CelebrateUnlockByTokens(CharacterType type, int outfit);
  /// The rewards that the next celebration shows: all in the queue, or only the one added last.
  static std::vector<CelebrationReward> GetRewardsToUnlockForCelebration();
  static std::vector<CelebrationReward> GetTrialRewardsToUnlock();  // characters and boards to try out
  static std::vector<CelebrationReward> GetNextCelebration();       // one of these two lists, depending on `onlyTrials`
  static inline Global<bool> onlyTrials;
  static bool CheckTrialRewardsToUnlock() { return !GetTrialRewardsToUnlock().empty(); }
  static int rewardsToUnlockCount();

  static void PayoutNonChestRewards();  // pays and removes them all, without a celebration
  static void PayoutCelebrationReward(const CelebrationReward& reward);  // pays it, and removes it from the queue
  static void Credit(const CelebrationReward& reward);                   // only pays it, to double a reward
  static void RewardPayedOut(const CelebrationReward& reward);           // only removes it from the queue
  static bool IsRewardChest(const CelebrationReward& reward);            // false for mini chests

  /// True: the next celebration shows all rewards in the queue. False: it shows only the one added last, and the others
  /// wait until this is true or the game is started again.
  static inline Global<bool> canShowMultipleQueuedCelebrations;
};

}  // namespace play
