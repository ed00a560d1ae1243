/*
 * Checks when the celebration popup pays queued rewards, what it leaves in the queue and how it
 * treats the time scale. Rewards go into the queue of RewardManager first, and then the screens
 * are asked to show them. The tests drive the popup with scripted taps and compare the player's
 * balance with the length of the queue.
 */
#include "game/screens/hud/celebration/celebration_popup.h"

#include <gtest/gtest.h>

#include "engine/core/clock.h"
#include "game/progression/rewards/reward_manager.h"
#include "tests/support/run_screens.h"

namespace play {
namespace {

// This fills the queue and opens nothing; a test must still call QueueChest on the screens.
void QueueChest(CelebrationRewardType type, int amount) {
  RewardManager::AddRewardToUnlock({.origin = CelebrationRewardOrigin::Chest,
                                    .rewardType = type,
                                    .amount = amount,
                                    .characterType = CharacterType::tubist});
}

TEST(CelebrationPopup, CoinsLeaveTheQueueInTheFrameInWhichTheyArePaid) {
  RunScreens run;
  const int coins = run.player().amountOfCoins();
  QueueChest(CelebrationRewardType::coins, 700);
  run.screens.QueueChest(false);
  EXPECT_EQ(run.Play("wait 1; tap CelebrationPopup/continueButton"), "");
  // The right side is 0 while the reward is queued and 700 once it is gone. Paying a frame before
  // or after the removal would fail, as a kill in between could lose the coins or pay them twice.
  for (int frame = 0; frame < 8 * 60; ++frame, run.Frame())
    ASSERT_EQ(run.player().amountOfCoins() - coins, 700 * (1 - RewardManager::rewardsToUnlockCount()));
  EXPECT_EQ(run.Read("CelebrationPopup/bigLabel"), "700 coins");
  EXPECT_EQ(run.player().stats[Stat::ChestesOpened], 1);
  EXPECT_EQ(run.Play("back; wait not active CelebrationPopup within 1"), "");
  EXPECT_EQ(run.player().amountOfCoins(), coins + 700);
}

TEST(CelebrationPopup, PaysTokensOnce) {
  RunScreens run;
  QueueChest(CelebrationRewardType::symbol, 2);
  run.screens.QueueChest(false);
  EXPECT_EQ(run.Play("wait 1; back; wait 6; back; wait not active CelebrationPopup within 1"), "");
  // Back was pressed twice, and the sum is still 2, not 4.
  EXPECT_EQ(run.player().GetCollectedSymbols(CharacterType::tubist), 2);
}

TEST(CelebrationPopup, PutsTheTimeScaleBackAndKeepsWhatItHasNotPaid) {
  RunScreens run;
  // A scale other than the usual 1 tells putting it back from resetting it.
  clock.timeScale = 0;
  QueueChest(CelebrationRewardType::keys, 5);
  run.screens.QueueChest(false);
  EXPECT_EQ(run.Play("wait 1; back; wait 0.5; back; wait 0.1"), "");
  EXPECT_EQ(clock.timeScale, 4);
  run.screens.CloseAllPopups();
  EXPECT_EQ(run.Play("wait 3"), "");
  EXPECT_EQ(clock.timeScale, 0);
  // The popup was closed before it paid, so the keys must still be waiting.
  EXPECT_EQ(RewardManager::rewardsToUnlockCount(), 1);
}

TEST(CelebrationPopup, ShowsOnlyTheLastUnlockOrOnlyTrials) {
  RunScreens run;
  run.screens.AddUnlockForHelmetToReward(HelmType::banana);
  run.screens.ShowUnlockAnimationForCharacter(CharacterType::tubist, 0, false, false);
  run.screens.ShowUnlockAnimationForHelmet(HelmType::baguette);
  const std::string dismiss = "wait 1; back; wait not active CelebrationPopup within 1";
  EXPECT_EQ(run.Play(dismiss), "");
  // Three unlocks were queued, and one showing takes away just one of them.
  EXPECT_EQ(RewardManager::rewardsToUnlockCount(), 2);

  *CelebrationPopup::OnlyShowTrialReward = true;
  run.screens.QueueChest(true);
  EXPECT_EQ(run.Play(dismiss), "");
  ASSERT_EQ(RewardManager::rewardsToUnlockCount(), 1);
  // The character was no trial, so the second showing passed it over.
  EXPECT_EQ(run.player().pendingRewards().front().rewardType, CelebrationRewardType::character);

  run.screens.PushPopup("CelebrationPopup");  // it has nothing to show
  EXPECT_FALSE(run.screens.isShowingPopup());
}

}  // namespace
}  // namespace play
