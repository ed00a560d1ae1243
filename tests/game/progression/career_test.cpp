#include <gtest/gtest.h>

#include <cstdio>

#include "tests/game/profile/player.h"
#include "tests/game/progression/career.h"

namespace play {
namespace {

/// Whether the tests were started with a filter. `./test Career` plays a thousand runs for each player and prints their
/// diaries: read them after you change the tables.
bool AskedFor() { return GTEST_FLAG_GET(filter) != "*"; }

TEST(Career, LeadsToLevelTenInTenHoursAndNeverRunsOutOfGoals) {
  double hours = 0;
  constexpr int players = 3;
  for (int seed = 1; seed <= players; ++seed) {
    PlayerStage stage;
    Career career(static_cast<std::uint64_t>(seed));
    career.Run(AskedFor() ? 1000 : 450);
    if (AskedFor()) std::printf("Player %d: %s\n", seed, career.Diary().c_str());
    hours += career.HoursToLevel(10) / players;
    EXPECT_LE(career.longestWait, 30) << career.Diary();
    EXPECT_EQ(stage.Errors(), 0);
  }
  EXPECT_NEAR(hours, 10, 1.5);
}

TEST(Career, IsTheSameForTheSameSeed) {
  const auto diary = [](std::uint64_t seed) {
    PlayerStage stage;
    Career career(seed);
    career.Run(60);
    return career.Diary();
  };
  EXPECT_EQ(diary(8), diary(8));
  EXPECT_NE(diary(8), diary(9));
}

}  // namespace
}  // namespace play
