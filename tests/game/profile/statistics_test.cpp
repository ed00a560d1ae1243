#include "game/profile/statistics.h"

#include <gtest/gtest.h>

#include "tests/support/stage.h"

namespace play {
namespace {

TEST(Statistics, NotifyOnlyOfChangesAndOnlyTheirListeners) {
  Stage stage;
  Statistics stats, other;
  RefTarget badge;
  std::vector<int> values;
  stats.OnChanged(Stat::KeysCollected).Add(&badge, [&](Stat, int value) { values.push_back(value); });

  stats.Set(Stat::KeysCollected, 0);
  EXPECT_FALSE(stats.dirty);
  stats.Set("keyscollected", 2);
  stats.Add(Stat::PickupPowerup);
  other.Set(Stat::KeysCollected, 7);
  stats.Copy(other);
  EXPECT_EQ(stats["PickupPowerup"], 0);
  stats.Clear();
  EXPECT_EQ(values, (std::vector{2, 7, 0}));
  EXPECT_THROW(stats.Set("Parcels", 1), std::invalid_argument);
}

TEST(Statistics, KeepTheLifetimeCountersAndSkipWhatTheyCannotRead) {
  Stage stage;
  Statistics stats;
  stats.Parse("KeysCollected=3;Parcels=9;Diamond;Goldbar=x;pickuppowerup=12");
  EXPECT_FALSE(stats.dirty);
  EXPECT_TRUE(stage.Logged("Unknown int stat \"Parcels\""));

  stats.Set(TempStat::CurrentCoinsJetpack, 40);
  EXPECT_EQ(stats[TempStat::CurrentCoinsJetpack], 40);
  EXPECT_EQ(stats.ToString(), "PickupPowerup=12;KeysCollected=3");
}

}  // namespace
}  // namespace play
