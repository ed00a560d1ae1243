/*
 * Checks how the shared GameStats turns distance into score, reports changed counts and keeps time
 * for power-ups. The fixture's street supplies the run and the player, and also serves as the
 * owner of the listeners. Some tests let the street's frames count the time down, others pass the
 * seconds in by hand.
 */
#include <gtest/gtest.h>

#include "game/progression/missions/tasks_manager.h"
#include "game/run/game_stats.h"
#include "game/track/powerups/helmet.h"
#include "tests/game/run/plain_street.h"

namespace play {
namespace {

/// Returns the number of calls, and resets it to 0.
int TakeCount(int& calls) { return std::exchange(calls, 0); }

class Stats : public testing::Test {
 protected:
  PlainStreet street;
  GameStats& stats = GameStats::Instance();
};

TEST_F(Stats, ADistanceScoresOnceUnlessItIsSkipped) {
  stats.ResetScore();
  const int multiplier = street.player().scoreMultiplier();
  stats.meters = 100;
  stats.CalculateScore();
  stats.CalculateScore();
  EXPECT_EQ(stats.score(), 100 * multiplier);
  // The skipped distance is given in eighths of a meter. At 480 the runner is still short of the
  // mark and gains nothing; at 510 only the 10 meters beyond 500 are added.
  stats.SkipScore(4004);  // 500.5 meters, rounded to 500
  stats.meters = 480;
  stats.CalculateScore();
  EXPECT_EQ(stats.score(), 100 * multiplier);
  stats.meters = 510;
  stats.CalculateScore();
  EXPECT_EQ(stats.score(), 110 * multiplier);
}

TEST_F(Stats, CountsNotifyMissionsAndListenersOfEachStep) {
  int calls = 0;
  stats.OnCoinsChanged.Add(&street, [&calls] { ++calls; });
  stats.coins += 2;
  stats.coins.Set(2);
  EXPECT_EQ(TakeCount(calls), 2);
  stats.Reset();
  // Going from 2 coins to none is one notice, not one for each coin.
  EXPECT_EQ(TakeCount(calls), 1);
  EXPECT_EQ(stats.coins(), 0);

  stats.OnCollectsChanged.Add(&street, [&calls] { ++calls; });
  stats.collectPickups.Set(0);
  EXPECT_EQ(TakeCount(calls), 0);  // the number hasn't changed
  ++stats.collectPickups;
  EXPECT_EQ(TakeCount(calls), 1);

  // The player's own count may already hold something, so only the difference is checked.
  const int before = street.player().stats[Stat::PickupPowerup];
  ++stats.pickedUpPowerups;
  EXPECT_EQ(street.player().stats[Stat::PickupPowerup], before + 1);
}

TEST_F(Stats, ChestsAreBitsThatLastUntilTheNextRun) {
  stats.SetChestPickups(stats.chestPickups() | 1);
  stats.SetChestPickups(stats.chestPickups() | 4);
  EXPECT_EQ(stats.chestPickups(), 5);
  street.StartRun();
  EXPECT_EQ(stats.chestPickups(), 0);
}

// ---- power-ups that are running

TEST_F(Stats, ASecondPowerUpOfAKindReplacesTheFirst) {
  const auto first = stats.RegisterPowerup(PropType::coinmagnet);
  street.RunFor(1);
  const float remaining = first->timeLeft;
  EXPECT_LT(remaining, street.player().GetPowerupDuration(PropType::coinmagnet));
  const auto second = stats.RegisterPowerup(PropType::coinmagnet);
  EXPECT_EQ(stats.GetActivePowerups().size(), 1u);
  street.RunFor(1);
  // The old entry stays readable, and its frozen time shows that the second one is an entry of its
  // own rather than the first one refilled.
  EXPECT_EQ(first->timeLeft, remaining);  // it is no longer counted down
  EXPECT_LT(second->timeLeft, street.player().GetPowerupDuration(PropType::coinmagnet));
}

TEST_F(Stats, AUsedBoardCoolsDownBeforeItLeaves) {
  float remaining = 0;
  stats.OnHelmetInCooling.Add(&street, [&remaining](float fraction) { remaining = fraction; });
  stats.RegisterPowerup(PropType::helmet);
  stats.RemoveHoverHelmPowerup();
  stats.UpdatePowerupTimes(0.5f);
  // Cooling takes 5.15 seconds, so after half a second about 0.903 of it is left. The 10 paused
  // seconds must not count, and 5 more make 5.5, which is enough to end it.
  EXPECT_NEAR(remaining, 1 - 0.5 / 5.15, 0.001);
  stats.pausePowerups = true;
  stats.UpdatePowerupTimes(10);
  EXPECT_EQ(stats.GetActivePowerups().size(), 1u);
  stats.pausePowerups = false;
  stats.UpdatePowerupTimes(5);
  EXPECT_TRUE(stats.GetActivePowerups().empty());
}

}  // namespace
}  // namespace play
