/*
 * Plays the free reward popup inside a running game. Most tests grant something through
 * FreeRewardManager, let time pass until the popup can be read, tap its button and compare the
 * profile with the balance noted before. The grant itself changes the profile, while the popup
 * shows it and, once closed, runs the callback, so balances are compared on both sides of the tap.
 * The waits matter: a label is read only after the popup has had time to appear.
 */
#include <gtest/gtest.h>

#include "dev/stories/belongings.h"
#include "engine/core/clock.h"
#include "engine/core/text.h"
#include "game/data/characters.h"
#include "game/progression/rewards/character_tokens.h"
#include "game/progression/rewards/free_reward_manager.h"
#include "game/ui/ui_base_screen.h"
#include "tests/support/run_screens.h"

namespace play {
namespace {

TEST(GetFreeRewardPopup, ShowsWhatIsPaidAndPaysNothingItself) {
  RunScreens run;
  PlayerInfo& player = run.player();
  const int coins = player.amountOfCoins(), keys = player.amountOfKeys();
  int called = 0;
  FreeRewardManager::SetDailyLandingAward({.type = DailyLandingRewardType::Coins, .Amount = 250}, "daily",
                                          [&] { ++called; });
  run.Seconds(0.5);
  EXPECT_EQ(run.Read("GetFreeRewardPopup/amount"), "250");
  // The coins are there before the button is tapped. The same sum after the tap shows that tapping
  // doesn't pay a second time.
  EXPECT_EQ(player.amountOfCoins(), coins + 250);
  EXPECT_EQ(run.Play("tap GetFreeRewardPopup/getBtn; wait 1.3"), "");
  EXPECT_EQ(player.amountOfCoins(), coins + 250);
  EXPECT_EQ(called, 1);

  FreeRewardManager::SetRewardType(RewardType::keys, "dailyGem", "get_daily_Gem", 3);  // this call pays at once
  EXPECT_EQ(player.amountOfKeys(), keys + 3);
  EXPECT_EQ(run.Play("wait 0.5; tap GetFreeRewardPopup/getBtn; wait 1.3"), "");
  EXPECT_EQ(player.amountOfKeys(), keys + 3);
  EXPECT_FALSE(run.screens.isShowingPopup());
}

/// Grants the coins of a calendar day. When its callback runs, the amount is added to `taken`.
void GrantCoins(int amount, std::vector<int>& taken) {
  // The callback runs long after this function has returned, so `amount` is captured by value.
  // `taken` is captured by reference and must live until the popup has closed.
  FreeRewardManager::SetDailyLandingAward({.type = DailyLandingRewardType::Coins, .Amount = amount}, "daily",
                                          [&taken, amount] { taken.push_back(amount); });
}

TEST(GetFreeRewardPopup, ShowsGrantsOneAfterTheOther) {
  RunScreens run;
  const int coins = run.player().amountOfCoins();
  std::vector<int> taken;
  for (const int amount : {1, 20, 300}) GrantCoins(amount, taken);
  for (const int amount : {1, 20, 300}) {
    run.Seconds(0.5);
    EXPECT_EQ(run.Read("GetFreeRewardPopup/amount"), std::to_string(amount));
    EXPECT_EQ(run.Play("tap GetFreeRewardPopup/getBtn; wait 1.3"), "");
    // The sum is complete from the first popup on, 1 + 20 + 300 = 321, although the later amounts
    // haven't been shown yet.
    EXPECT_EQ(run.player().amountOfCoins(), coins + 321);
  }
  EXPECT_EQ(taken, (std::vector{1, 20, 300}));
  EXPECT_FALSE(run.screens.isShowingPopup());
}

TEST(GetFreeRewardPopup, KnowsWhereTheWheelWasSpun) {
  RunScreens run;
  FreeRewardManager::SetWheelReward({.type = WheelRewardType::Key, .count = 2}, "lottery", false);
  // Nothing is tapped or read from the screen here: the test looks at the grant that was handed to
  // the cached popup.
  const Grant& grant = run.screens.GetScreenFromCache("GetFreeRewardPopup")->Arguments<Grant>();
  EXPECT_EQ(grant.at(0).rewardType, RewardType::keys);
  EXPECT_EQ(grant.at(0).event3, "get_gems_game_over_lottery");
}

TEST(GetFreeRewardPopup, EndsGrantsThatAreClosedBeforeTheirTurn) {
  RunScreens run;
  const int coins = run.player().amountOfCoins();
  std::vector<int> taken;
  for (const int amount : {1, 20, 300}) GrantCoins(amount, taken);
  // Popups still waiting in the queue are closed as well. Their callbacks must run all the same,
  // or whoever waits for them would wait for ever.
  run.screens.CloseAllPopups();
  run.Seconds(1);
  EXPECT_EQ(run.player().amountOfCoins(), coins + 321);
  EXPECT_EQ(taken.size(), 3u);
}

TEST(GetFreeRewardPopup, LetsFiveRewardsArriveOnAPausedGame) {
  RunScreens run;
  using enum RewardType;
  SetBalance(Currency::Coins, 100);
  // Whatever moves by scaled time now stands still, so the counting and closing below can finish
  // only if they don't depend on the time scale.
  clock.timeScale = 0;
  FreeRewardManager::SetAwards({{keys, 3}, {helmet, 1}, {scorebooster, 1}, {coins, 2000}, {coins, 30}});
  EXPECT_EQ(run.Play("wait 0.8"), "");
  // Items are numbered from 0, so items3 is the fourth reward, the 2,000 coins. The balance label
  // still shows the old 100 and counts up after the tap to 100 + 2000 + 30 = 2130.
  EXPECT_EQ(run.Play("expect label GetFreeRewardPopup/items3/amount 2,000"), "");
  EXPECT_EQ(run.Play("expect label GetFreeRewardPopup/coins/amount 100"), "");
  EXPECT_EQ(run.Play("tap GetFreeRewardPopup/getBtn; wait label GetFreeRewardPopup/coins/amount 2,130 within 2"), "");
  EXPECT_EQ(run.Play("wait not active GetFreeRewardPopup within 1"), "");
  EXPECT_EQ(run.player().amountOfCoins(), 2130);
}

TEST(GetFreeRewardPopup, CountsExperienceUpFromWhereThePlayerWas) {
  RunScreens run;
  run.player().AddExp(20);
  FreeRewardManager::SetRewardType(RewardType::leb, "lottery", "", 2);
  // The level is read after the grant, so it is already the new one. The popup still has to start
  // at level 1 with 20/50, where the player was before.
  const int level = run.player().amountOfLevel();
  ASSERT_GT(level, 2);
  run.Seconds(0.5);
  EXPECT_EQ(run.Play("expect label GetFreeRewardPopup/topLeft/levelLabel 1"), "");
  EXPECT_EQ(run.Read("GetFreeRewardPopup/expLabel"), "20/50");
  EXPECT_EQ(run.Play("tap GetFreeRewardPopup/getBtn; wait 1.4"), "");
  EXPECT_EQ(run.Read("GetFreeRewardPopup/levelLabel"), std::to_string(level));
  EXPECT_TRUE(run.Read("GetFreeRewardPopup/expLabel").starts_with(ToString(run.player().amountOfExp()) + "/"));
  EXPECT_EQ(run.Play("wait not active GetFreeRewardPopup within 1"), "");
}

TEST(GetFreeRewardPopup, SaysHowManyMoreTokensBringTheirRunner) {
  RunScreens run;
  FreeRewardManager::SetRewardType(RewardType::kenzoSymbol, "lottery", "", 5);
  run.Seconds(0.5);
  const PlayerInfo& player = run.player();
  const CharacterType kenzo = CharacterOf(RewardType::kenzoSymbol);
  // The 5 tokens are already in the profile here, so they aren't subtracted again.
  const int missing = Characters::characterData().at(kenzo).Price - player.GetCollectedSymbols(kenzo);
  EXPECT_TRUE(run.Read("GetFreeRewardPopup/tokensAreFor").starts_with(ToString(missing) + " more and "));
  EXPECT_EQ(run.Play("tap GetFreeRewardPopup/getBtn; wait not active GetFreeRewardPopup within 2"), "");
  // A reward without tokens follows, to show that the popup doesn't keep the text of the grant
  // before it.
  FreeRewardManager::SetRewardType(RewardType::coins, "lottery", "", 5);
  run.Seconds(0.5);
  EXPECT_EQ(run.Read("GetFreeRewardPopup/tokensAreFor"), "");
}

TEST(LevelUp_TaskPopup, LeadsFromARunToItsResult) {
  RunScreens run;
  // Both flags must be set before GameOverTriggered, which decides from them what comes up first.
  run.game().isDead = true;
  run.player().hadLevelup = true;
  run.screens.GameOverTriggered();
  run.Seconds(0.5);
  EXPECT_EQ(run.screens.GetCurrentPopupName(), "LevelUp_TaskPopup");
  EXPECT_EQ(run.Play("tap LevelUp_TaskPopup/goOnBtn; wait screen GameoverUI within 1"), "");
}

}  // namespace
}  // namespace play
