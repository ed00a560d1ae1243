/*
 * Plays through the rules of the player's profile: levels bought with experience, tokens, stocks,
 * the login streak, waits on the clock and the queue of rewards. The phone's time is set through
 * the clock and the server's through SetServerTime, so a test can jump ahead, go back or let the
 * two disagree. Where a test loops over cases, it either sets the values a case depends on anew or
 * builds a fresh stage, so that no case lives on what the one before has left.
 */
#include "game/profile/player_info.h"

#include <gtest/gtest.h>

#include "dev/stories/belongings.h"
#include "engine/core/clock.h"
#include "game/progression/levels/experience.h"
#include "game/progression/levels/level_exp_manager.h"
#include "game/progression/levels/level_runner.h"
#include "game/progression/notifications_observer.h"
#include "game/run/run_context.h"
#include "tests/game/profile/player.h"
#include "tests/support/server_time.h"

namespace play {
namespace {

// Takes the first matching row of the loaded table, so the test doesn't depend on a certain
// character. A table without such a row throws, which fails the test instead of letting it go on
// with a wrong type.
CharacterType FirstWith(Characters::UnlockType unlock) {
  for (const auto& [type, row] : Characters::characterData())
    if (row.unlockType == unlock) return type;
  throw std::runtime_error("no such character");
}

struct Counter : RefTarget {
  int count = 0;
  void Count() { ++count; }
};

TEST(Player, ExperiencePaysForLevels) {
  PlayerStage stage;
  LevelExpManager::levelExpDatas().clear();  // every level costs 29 more than the one before
  PlayerInfo& player = stage.player();
  struct Case {
    int level, exp, newLevel, left;
  };
  // Levels 1, 2 and 3 cost 50, 79 and 108. From level 1, 100 points pay the 50 and leave 50, too
  // few for the next 79, while 237 pay all three and end at level 4 with nothing left. Level 30
  // costs 50 + 29 * 29 = 891; paying it twice leaves 0 but doesn't lead to level 31.
  for (const Case& test :
       {Case{1, 100, 2, 50}, Case{1, 49, 1, 49}, Case{1, 50 + 79 + 108, 4, 0}, Case{30, 891 * 2, 30, 0}}) {
    player.SetAmountOfLevel(test.level);
    // AddExp adds to what is stored. The 50 left by the first case would turn the second one's 49
    // into 99, enough for a level.
    FindProfileValue(PlayerInfoKey::AmountOfExp)->FromText("0");
    player.AddExp(test.exp);
    EXPECT_EQ(player.amountOfLevel(), test.newLevel) << test.exp;
    EXPECT_EQ(player.amountOfExp(), test.left) << test.exp;
  }
  EXPECT_TRUE(player.hadLevelup);
  LevelExpManager::levelExpDatas()[1] = {1, 31, -2};  // a negative price in the table must not cause an endless loop
  player.AddExp(100);
  EXPECT_EQ(player.amountOfExp(), 100);
}

TEST(Player, BillionsOfExperiencePayForEachLevelOnce) {
  PlayerStage stage;
  PlayerInfo& player = stage.player();
  Counter levels;
  player.onLevelChanged.Add(&levels, &Counter::Count);
  // Worked out before the experience is added, so the last check shows that nothing is lost on the
  // way, even at the top level. Two billion still fits an int, which ends at 2,147,483,647.
  const Experience shown = Experience::OfPlayer().Plus(2'000'000'000);
  player.AddExp(2'000'000'000);
  EXPECT_EQ(player.amountOfLevel(), Experience::topLevel);
  EXPECT_LE(levels.count, Experience::topLevel);
  EXPECT_EQ(Experience::OfPlayer(), shown);
}

TEST(Player, ALevelThatBringsARunnerIsNewsEvenIfAnotherFollowsAtOnce) {
  // Starts one level below the runner's. No step leaves the runner out of reach, one step arrives
  // at the level, and two steps go past it, which must not hide the news.
  for (const auto& [levels, isNews] : {std::pair(0, 0), {1, 1}, {2, 1}}) {
    PlayerStage stage;
    const int level = LevelRunner::Of(2).level;
    stage.player().SetAmountOfLevel(level - 1);
    for (int i = 0; i < levels; ++i)
      stage.player().AddExp(static_cast<int>(LevelExpManager::GetNeededExp(level - 1 + i)) + 1);
    EXPECT_EQ(NotificationsObserver::FirstUnlockCharType(), isNews) << levels;
  }
}

TEST(Player, OnlyCoinsMakeAnUpgradeAffordable) {
  PlayerStage stage;
  SetBalance(Currency::Coins, 0);
  EXPECT_FALSE(stage.player().CanIncreasePowerup());
  SetBalance(Currency::Coins, 100'000);
  EXPECT_TRUE(stage.player().CanIncreasePowerup());
}

TEST(Player, TokensBuyTheCharacterAndThenItsOutfits) {
  PlayerStage stage;
  PlayerInfo& player = stage.player();
  const CharacterType type = FirstWith(Characters::UnlockType::symbols);
  const int price = Characters::characterData().at(type).Price;
  player.CollectSymbol(type, price - 1);
  EXPECT_FALSE(player.IsUnlockCharacterType(type));
  // The price less 1, plus 6, is the price plus 5. Unlocking takes the price, and 5 tokens remain
  // for the outfits.
  player.CollectSymbol(type, 6);
  EXPECT_TRUE(player.IsUnlockCharacterType(type));
  EXPECT_EQ(player.GetCollectedSymbols(type), 5);
  // Taking 10 from 5 stops at 0 and must leave the ownership alone, though both are kept in one
  // number.
  player.DecreaseSymbol(type, 10);
  EXPECT_EQ(player.GetCollectedSymbols(type), 0);
  EXPECT_TRUE(player.IsUnlockCharacterType(type));
  player.CollectSymbol(type, 1);
  player.CollectSymbol(type, std::numeric_limits<int>::max());  // must not overflow, or reach the "owned" bit
  EXPECT_TRUE(player.IsUnlockCharacterType(type));
  EXPECT_GT(player.GetCollectedSymbols(type), 0);
}

TEST(Player, AnOutfitForEventTokensIsInReachAtItsOwnPrice) {
  PlayerStage stage;
  PlayerInfo& player = stage.player();
  const int price = CharacterThemes::GetThemeForCharacter(CharacterType::weatherman, 1)->price;
  // If both prices were equal, the checks below couldn't tell whether the outfit's own price or
  // the character's was used.
  ASSERT_LT(price, Characters::characterData().at(CharacterType::weatherman).Price);
  player.CollectSymbol(CharacterType::weatherman, 30'000);
  SetBalance(Currency::EventTokens, price - 1);
  EXPECT_FALSE(player.CanUnlockCharacterTheme(CharacterType::weatherman, 1));
  SetBalance(Currency::EventTokens, price);
  EXPECT_TRUE(player.CanUnlockCharacterTheme(CharacterType::weatherman, 1));
}

TEST(Player, TheMultiplierOfARunAddsUpAndDoubles) {
  PlayerStage stage;
  PlayerInfo& player = stage.player();
  player.SetAmountOfLevel(12);
  player.SetHasScoreAdd(true);
  runContext->scoreMultiple = 3;
  EXPECT_EQ(player.scoreMultiplier(), 20);
  // Doubling covers the whole sum, from 20 to 40, and not just one of its parts.
  player.SetDoubleScore(true);
  EXPECT_EQ(player.scoreMultiplier(), 40);
}

TEST(Player, AStockNeverFallsBelowNone) {
  PlayerStage stage;
  PlayerInfo& player = stage.player();
  // A new player has 3 helmets, so the last two uses find none. If they were counted, the stock
  // would be -2, and adding one would give -1 instead of 1.
  for (int i = 0; i < 5; ++i) player.UseUpgrade(PropType::helmet);
  player.IncreaseUpgradeAmount(PropType::helmet, 1);
  EXPECT_EQ(player.GetUpgradeAmount(PropType::helmet), 1);
}

TEST(Player, TheLoginStreakGoesFromDayToDay) {
  PlayerStage stage;
  PlayerInfo& player = stage.player();
  struct Case {
    int lastYear, lastDay;
    DateTime now;
    bool firstWeek;
    int streak;
    bool isToday;
  };
  // Day 365 of 2023 and day 366 of 2024 are both the eve of New Year, so the streak holds. Day 365
  // of 2024 is 30 December, because that year is a leap year: a day was missed and the streak is
  // lost. A gap of three days is forgiven in the first week and not after it.
  for (const Case& test :
       {Case{2023, 365, {2024, 1, 1}, false, 3, false}, Case{2024, 366, {2025, 1, 1}, false, 3, false},
        Case{2024, 365, {2025, 1, 1}, false, 0, false}, Case{2024, 10, {2024, 1, 10}, false, 3, true},
        Case{2024, 10, {2024, 1, 13}, true, 3, false}, Case{2024, 10, {2024, 1, 13}, false, 0, false}}) {
    player.dailyLandingInRow.Set(3);
    player.isFirst7DaysQuest.Set(test.firstWeek);
    player.dailyLandingLastPayoutYear.Set(test.lastYear);
    player.dailyLandingLastPayoutDayOfYear.Set(test.lastDay);
    Destroy(&ServeTimeUpdate::Instance().object());  // because the server's time never goes back
    stage.Frames();
    SetServerTime(test.now);
    bool isToday = false;
    EXPECT_EQ(player.GetDailyLandingDaysInRow(isToday), test.streak) << ToString(test.now);
    EXPECT_EQ(isToday, test.isToday) << ToString(test.now);
  }
}

TEST(Player, ACalendarThatWasNeverClaimedIsOpenWhateverYearThePhoneIsIn) {
  PlayerStage stage;
  SetServerTime(clock.utc());
  // A new profile has the phone's year, which may be wrong.
  stage.player().dailyLandingLastPayoutYear.Set(clock.utc().year() + 1);
  // Begins as the opposite of the expected answer, so the call has to write the result and can't
  // pass by leaving it untouched.
  bool isToday = true;
  stage.player().GetDailyLandingDaysInRow(isToday);
  EXPECT_FALSE(isToday);
}

TEST(Player, ACalendarClaimedOnAWrongDayOfTheServerGoesOnTomorrow) {
  PlayerStage stage;
  PlayerInfo& player = stage.player();
  SetServerTime({2026, 3, 5});
  player.dailyLandingInRow.Set(3);
  player.dailyLandingPayedOut.Set(true);
  // The stored payout lies years ahead of both days tried here. It must still read as claimed on
  // the 5th and open again on the 6th, with the streak of 3 kept.
  player.dailyLandingLastPayoutYear.Set(2031);
  player.dailyLandingLastPayoutDayOfYear.Set(20);
  bool isToday = false;
  EXPECT_EQ(player.GetDailyLandingDaysInRow(isToday), 3);
  EXPECT_TRUE(isToday);
  SetServerTime({2026, 3, 6});
  EXPECT_EQ(player.GetDailyLandingDaysInRow(isToday), 3);
  EXPECT_FALSE(isToday);
}

TEST(Player, WaitsEndInTimeAfterADateInTheFuture) {
  PlayerStage stage;
  PlayerInfo& player = stage.player();
  const DateTime now = clock.utc();
  clock.SetUtc(now + Duration::Days(180));
  player.UseLotteryFree();
  player.UseFreeUpgrade();
  player.CheckTaskSkip();
  player.skipTaskVideoCount.Set(2);
  player.GetOnlineTime();
  clock.SetUtc(now);
  EXPECT_FALSE(player.CheckIfLotteryCanFree());
  // The wait is the full four hours counted from the corrected time, not 180 days longer.
  EXPECT_EQ(player.LotteryFreeTimeSpan(), "04:00:00");
  player.GetOnlineTime();
  // The call above has already met the clock that went back. Whatever it added is wiped here, so
  // the next reading holds just the 10 seconds played.
  player.onlineTotalSeconds.Set(0);
  stage.Seconds(10);
  EXPECT_EQ(player.GetOnlineTime(), 10);
  player.CheckTaskSkip();
  clock.SetUtc(now + Duration::Days(1));
  EXPECT_TRUE(player.CheckIfLotteryCanFree());
  player.CheckTaskSkip();
  EXPECT_EQ(player.skipTaskVideoCount(), 0);
}

TEST(Player, OnlineTimeIsCountedInWholeSeconds) {
  PlayerStage stage;
  PlayerInfo& player = stage.player();
  stage.Seconds(10.5);
  EXPECT_EQ(player.GetOnlineTime(), 10);
  // The half second left over from 10.5 isn't dropped: with this one it makes the eleventh second.
  stage.Seconds(0.5);
  EXPECT_EQ(player.GetOnlineTime(), 11);
  player.UseLotteryFree();
  clock.SetUtc(clock.utc() + Duration::Minutes(90));
  EXPECT_FALSE(player.CheckIfLotteryCanFree());
  EXPECT_EQ(player.LotteryFreeTimeSpan(), "02:30:00");
}

TEST(Player, DoubledCoinsAreRememberedForThreeDays) {
  // The counts 1, 2 and 4 give a different total for each choice of days, so a wrong total shows
  // which count was kept or dropped.
  for (const auto& [daysAway, remembered] : {std::pair{1, 7}, {2, 6}, {3, 2}, {4, 0}}) {
    PlayerStage stage;
    PlayerInfo& player = stage.player();
    player.gameOverDoubleCoinsShowCountOneDay.Set(1);  // the oldest day
    player.gameOverDoubleCoinsShowCountTwoDay.Set(2);
    player.gameOverDoubleCoinsShowCountLastDay.Set(4);
    clock.SetUtc(clock.utc() + Duration::Days(daysAway));
    player.CheckGameOverDoubleCoinsSpanDays();
    EXPECT_EQ(player.LastThreeDaysGameOverDoubleCoinsCount(), remembered) << daysAway << " days later";
  }
}

TEST(Player, TheHighScoreIsCelebratedLast) {
  PlayerStage stage;
  PlayerInfo& player = stage.player();
  std::int64_t uid = 0;
  for (const auto origin : {CelebrationRewardOrigin::Chest, CelebrationRewardOrigin::NewHighScore,
                            CelebrationRewardOrigin::Chest, CelebrationRewardOrigin::NewHighScore})
    player.AddPendingReward({.origin = origin, .rewardType = CelebrationRewardType::coins, .Uid = ++uid});
  std::vector<std::int64_t> order;
  for (const CelebrationReward& reward : player.pendingRewards()) order.push_back(reward.Uid);
  // The second high score takes the place of the first, which had Uid 2, and stands behind both
  // chests.
  EXPECT_EQ(order, (std::vector<std::int64_t>{1, 3, 4}));
  // No pending reward has Uid 99, but two come from a chest. One of them goes all the same, so a
  // removal doesn't depend on the Uid.
  player.RemovePendingReward({.origin = CelebrationRewardOrigin::Chest, .Uid = 99});
  EXPECT_EQ(player.pendingRewards().size(), 2u);
}

}  // namespace
}  // namespace play
