/*
 * Checks the rewards that hang on time or chance: the prize wheel, the login calendar, the gifts
 * for time online and the list of update rewards. Each test builds a RunScreens, sets up the
 * player and then moves the shared clock or seeds the shared random generator. After that it asks
 * the popup or manager what it pays or shows. The wheel tests lean on each other: one shows that
 * the width of a field equals its chance, and the test of a spin's worth then uses the widths as
 * chances. State set on the player has to come before the wheel is opened, since the slots are
 * read from the opened popup.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/random.h"
#include "engine/widgets/sprite.h"
#include "game/progression/daily/daily_landing_awards.h"
#include "game/progression/online/online_reward_manager.h"
#include "game/progression/rewards/free_reward_manager.h"
#include "game/progression/update/update_reward_manager.h"
#include "game/progression/wheel/lottery_button_help.h"
#include "game/progression/wheel/prize_wheel.h"
#include "game/progression/wheel/prize_wheel_popup.h"
#include "tests/support/run_screens.h"

namespace play {
namespace {

// The half second lets the popup open before a test reads its slots and fields. With the time
// scale at 0, the tests that go on from here measure the wheel by clock.realTime.
PrizeWheelPopup& OpenWheel(RunScreens& run, ScreenUI from = ScreenUI::FrontUI) {
  clock.timeScale = 0;  // the street stands still
  run.screens.PushPopup("LotteryPopup", from);
  run.Seconds(0.5);
  return *run.screens.GetScreen<PrizeWheelPopup>("LotteryPopup");
}

/// The slot whose field is at the top, with its lines at least 5 degrees away from there.
std::size_t SlotUnderPointer(const PrizeWheel& wheel) {
  constexpr float degreesToLine = 5;
  const auto isThere = [&](const Ref<Sprite>& field) {
    // The angle can be negative or more than a full turn, so it is first brought into the range
    // from 0 to 360: -30 gives floor(-30 / 360) = -1 and so 330.
    const float angle = field->object().angles().z;
    const float fromStart = angle - 360 * std::floor(angle / 360);
    // A fill of 0.25 spans 90 degrees, so this field counts from 5 to 85 degrees. A wheel that
    // rests nearer to a line than that matches no field.
    return fromStart > degreesToLine && fromStart < field->fillAmount * 360 - degreesToLine;
  };
  // Without a match this is the number of fields, one past the last index, so the comparison with
  // the paid slot fails.
  return static_cast<std::size_t>(std::ranges::find_if(wheel.field, isThere) - wheel.field.begin());
}

TEST(PrizeWheel, StopsOnTheSlotThatWasPaidAtAnyFrameRate) {
  RunScreens run;
  PrizeWheelPopup& popup = OpenWheel(run);
  std::vector<WheelReward>& slots = popup.rewardItems_FrontUI;
  // Nine spins at each rate, all in the same popup. Slot 7 comes twice in a row, so one spin has
  // to end on the slot where it began.
  for (const int rate : {30, 60, 120})
    for (const std::size_t slot : {0, 7, 7, 3, 1, 6, 2, 5, 4}) {  // each spin begins where the last one ended
      // A weight of 1e6 against 0 makes the wanted slot all but certain. It isn't quite, because
      // the first slot has one chance more than its weight. Each slot has its own count, from 1
      // upwards, so the number of keys gained tells which slot was paid.
      for (std::size_t i = 0; i < slots.size(); ++i)
        slots[i] = {WheelRewardType::Key, "key", static_cast<int>(i) + 1, i == slot ? 1e6f : 0};
      const int keys = run.player().amountOfKeys();
      const double start = clock.realTime;
      popup.OnStartRoll();
      // The reward is booked when the spin starts, and the wheel then only has to turn to it. The
      // same sum is checked again after the popup is closed, so a second payment at the end would
      // show.
      ASSERT_EQ(run.player().amountOfKeys(), keys + slots[slot].count) << "before it moves";
      // The spin is over when another popup takes the wheel's place. The limit of 5 seconds keeps
      // a wheel that never stops from hanging the test, and the check of the duration below then
      // fails.
      while (run.screens.GetCurrentPopupName() == "LotteryPopup" && clock.realTime < start + 5)
        run.Stage::Frame(1.0 / rate);
      EXPECT_EQ(SlotUnderPointer(*popup.prizeWheel), slot) << rate;
      EXPECT_NEAR(clock.realTime - start, 3.2, 0.55) << "its sound, and half a second at rest";
      run.screens.ClosePopup();
      run.Seconds(0.4);
      EXPECT_EQ(run.player().amountOfKeys(), keys + slots[slot].count);
    }
}

TEST(PrizeWheel, GivesItsFirstSlotOneChanceMore) {
  // With its extra chance the first slot weighs 2, like the second, and the total is 2 + 2 + 0 + 6
  // = 10. Each of these two should therefore get about 2000 of 10000 picks, and the slot of weight
  // 0 none.
  const std::vector<WheelReward> slots{{.probability = 1}, {.probability = 2}, {.probability = 0}, {.probability = 6}};
  std::array<int, 4> picked{};
  random.Seed(1);
  for (int i = 0; i < 10000; ++i) ++picked.at(PrizeWheelPopup::PickWeightedSlot(slots));
  EXPECT_NEAR(picked[0], 2000, 150);
  EXPECT_NEAR(picked[1], 2000, 150);
  EXPECT_EQ(picked[2], 0);
}

TEST(PrizeWheel, ShowsEachSlotAsWideAsItIsLikely) {
  RunScreens run;
  const PrizeWheelPopup& popup = OpenWheel(run);
  const std::vector<Ref<Sprite>>& fields = popup.prizeWheel->field;
  // Both lists are held against the same fields, so they need the same chances slot by slot. The
  // chances are counted, not worked out from the weights, which takes in the extra one of the
  // first slot. A fill of 0.125 expects 1250 picks, give or take 150.
  for (const std::vector<WheelReward>& slots : {popup.rewardItems_FrontUI, popup.rewardItems_GameOverUI}) {
    std::vector<int> picked(slots.size());
    random.Seed(1);
    for (int i = 0; i < 10000; ++i) ++picked.at(PrizeWheelPopup::PickWeightedSlot(slots));
    for (std::size_t i = 0; i < slots.size(); ++i) EXPECT_NEAR(fields.at(i)->fillAmount * 10000, picked[i], 150) << i;
  }
}

TEST(PrizeWheel, ASpinIsWorthAboutItsPriceAndNeverMore) {
  RunScreens run;
  const PrizeWheelPopup& popup = OpenWheel(run);
  // Types that aren't named here count as 500, so a new kind of reward on the wheel needs its own
  // line if it is worth something else.
  const auto worth = [](RewardType type) {  // in coins: its price, or the worth of what it helps to buy
    if (type == RewardType::coins) return 1;
    if (type == RewardType::scorebooster) return 1500;
    if (type == RewardType::headstart2000) return 1200;
    return type == RewardType::seb ? 50 : 500;
  };
  float brings = 0;
  for (std::size_t i = 0; i < popup.rewardItems_FrontUI.size(); ++i) {
    const WheelReward& slot = popup.rewardItems_FrontUI[i];
    // Adds up the average gain: a field of a tenth of the wheel with 2 rewards worth 500 each
    // brings 0.1 * 1000 = 100 coins.
    brings += popup.prizeWheel->field.at(i)->fillAmount * static_cast<float>(slot.count * worth(slot.rewardType()));
  }
  // For a price of 1000 the average has to be above 950 and at most 1000, so a change of a slot's
  // count or weight usually needs another to balance it.
  EXPECT_LE(brings, popup.buttonHelp->amount);
  EXPECT_GT(brings, popup.buttonHelp->amount * 0.95);
}

TEST(PrizeWheel, ReplacesWhatThePlayerHasNoUseFor) {
  RunScreens run;
  run.player().SetAmountOfLevel(30);
  FreeRewardManager::MakeCharacterOwned(CharacterType::tubist);
  for (const int outfit : {1, 2}) run.player().UnlockTheme(CharacterType::tubist, outfit);
  const std::vector<WheelReward>& slots = OpenWheel(run).rewardItems_FrontUI;
  EXPECT_EQ(slots[2].type, WheelRewardType::Coin);  // instead of two boxes of experience
  EXPECT_EQ(slots[2].count, 10);
  EXPECT_EQ(slots[5].type, WheelRewardType::Key);  // instead of two tokens
  EXPECT_EQ(slots[5].count, 2);
}

TEST(LoginCalendar, PaysNothingWithoutTheServersDay) {
  RunScreens run;
  DailyLandingAwards::LoadFile();
  run.screens.PushPopup("DailyRewardsPopup");
  run.Seconds(0.5);
  // There is nothing to collect and no day is ticked off, but the player can still close the
  // popup.
  EXPECT_FALSE(run.Sees("DailyRewardsPopup/getGo"));
  EXPECT_FALSE(run.Sees("DailyRewardsPopup/firstGo/day1/checkMskSpr"));
  EXPECT_TRUE(run.Sees("DailyRewardsPopup/closeBtn"));
  // Asks for the payout directly, past the popup, to show that the player's data refuses it too.
  run.player().ReceiveDailyLandingPayout(1, {});
  EXPECT_EQ(run.player().dailyLandingInRow(), 0);
}

TEST(OnlineRewards, AreReachedAtTheirDeadlinesAndFillTheBarByQuarters) {
  RunScreens run;
  auto& rewards = *Copy(*Load<Template>("rewards/TimedRewards")->root).Get<OnlineRewardManager>();
  struct Case {
    int seconds, waiting;
    float bar;
  };
  // Each deadline is worth a quarter of the bar: 299 of the first 300 seconds give 0.249. At 600
  // seconds 0.375 is half of the second quarter. Long after the last deadline the bar stays at 1.
  for (const Case& test : {Case{0, 0, 0}, {299, 0, 0.249f}, {300, 1, 0.25f}, {600, 1, 0.375f}, {9000, 4, 1}}) {
    run.player().CalcOnlineTotalSeconds();
    run.player().onlineTotalSeconds.Set(test.seconds);
    EXPECT_EQ(rewards.PayedOut(), test.waiting) << test.seconds;
    EXPECT_NEAR(rewards.Progress(), test.bar, 0.001) << test.seconds;
  }
}

/// A player who comes once a day, at any hour, gets four gifts a day. Nobody gets more.
TEST(OnlineRewards, WaitUntilTheyAreTakenAndBeginOnceADay) {
  RunScreens run;
  auto& rewards = *Copy(*Load<Template>("rewards/TimedRewards")->root).Get<OnlineRewardManager>();
  // Day 0 begins at the next midnight, so even the visits after the clock is set back lie later
  // than the start of the test.
  const DateTime first = clock.utc().midnight() + Duration::Days(1);
  struct Visit {
    int day, hour, minute, gifts;
    const char* why;
  };
  clock.SetUtc(first + Duration::Hours(12));
  run.player().openAppInNewDayStartDateTime.Set(clock.utc());
  // The order of the rows matters, since all visits share one player. The claim on day 1 at 23:59
  // takes the last three gifts and starts the next four, so six minutes later, on day 2, one is
  // due again.
  for (const Visit& visit : {Visit{0, 12, 6, 1, "after five minutes"},
                             {1, 23, 59, 3, "those of yesterday"},
                             {2, 0, 5, 1, "at the last tap the next ones began"},
                             {2, 8, 0, 3, "after midnight they are yesterday's"},
                             {2, 9, 30, 4, "begun today"},
                             {2, 23, 59, 0, "the next ones wait for the next day"},
                             {3, 8, 0, 0, "and count from its first look"},
                             {3, 8, 6, 1, ""},
                             {3, 20, 0, 3, "the same day's"},
                             {9, 7, 0, 0, "nothing for days away"},
                             {10, 7, 0, 4, "one visit a day finds four"},
                             {11, 7, 0, 4, ""},
                             {11, 7, 1, 0, ""},
                             {39, 7, 0, 4, "the clock is a month ahead"},
                             {39, 9, 0, 4, ""},
                             {12, 7, 0, 0, "and is set right"},
                             {13, 7, 0, 0, "which locks nobody out"},
                             {13, 9, 0, 4, ""}}) {
    // The clock jumps, also backwards, and no frame runs in between, so the gifts have to follow
    // from the clock and the stored times alone.
    clock.SetUtc(first + Duration::Days(visit.day) + Duration::Hours(visit.hour) + Duration::Minutes(visit.minute));
    int taken = 0;
    while (rewards.Claim()) ++taken;
    EXPECT_EQ(taken, visit.gifts) << "day " << visit.day << " at " << visit.hour << ": " << visit.why;
  }
}

TEST(UpdateRewards, GoRoundTheirListAndTurnRedundantTokensIntoKeys) {
  RunScreens run;
  using enum UpdateRewardType;
  auto& rewards = MakeObject("rewards").Add<UpdateRewardManager>();
  rewards.updateRewards = {{Coins, 500}, {Keys, 1}, {HeadSprint, 1}, {VampireToken, 10}};
  // Index 3 is the last of four entries, so the reward after it is the first of the list again.
  run.player().updateRewardIndex.Set(3);
  UpdateReward one, two;
  EXPECT_EQ(rewards.GetUpdateRewardInfo(one, two), 0);
  EXPECT_EQ(one.rewardType, VampireToken);
  EXPECT_EQ(two.rewardType, Coins);

  FreeRewardManager::MakeCharacterOwned(CharacterType::photographer);
  rewards.GetUpdateRewardInfo(one, two);
  const int keys = run.player().amountOfKeys();
  // Ten tokens doubled make 20, and each becomes one key because the photographer is already
  // owned.
  UpdateRewardManager::GetReward(one, 2);
  EXPECT_EQ(run.player().amountOfKeys(), keys + 20);
}

}  // namespace
}  // namespace play
