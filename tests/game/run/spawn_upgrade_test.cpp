/*
 * Checks which pickup a SpawnUpgrade keeps and how far apart the kept ones lie along z. Lay builds
 * one place, runs its randomizer and reports what stayed active; Comes repeats that over a long
 * run. What was laid earlier bears on later places through SpawnUpgradeManager, so places are laid
 * with growing z, and Comes restarts the manager first.
 */
#include <gtest/gtest.h>

#include <map>

#include "game/data/upgrades.h"
#include "game/run/run_context.h"
#include "game/season/words/daily_words_data.h"
#include "game/track/pickups/spawn_upgrade.h"
#include "game/track/pickups/spawn_upgrade_manager.h"
#include "tests/game/run/plain_street.h"
#include "tests/game/track/city_stage.h"

namespace play {
namespace {

/// Lays a SpawnUpgrade with every kind of pickup, and returns the kind that stays, or "" if none does.
std::string Lay(float z) {
  Object& object = MakeObject("place");
  object.SetPosition({0, 0, z});
  SpawnUpgrade& spawnPoint = object.Add<SpawnUpgrade>();
  const auto pickup = [&](const char* name) { return &MakeObject(name, &object); };
  spawnPoint.dailyWord = pickup("letter");
  spawnPoint.doubleScoreMultiplier = pickup("multiplier");
  spawnPoint.flypackPickup = pickup("jetpack");
  spawnPoint.superShoes = pickup("shoes");
  spawnPoint.helmet = pickup("board");
  spawnPoint.magnetBooster = pickup("magnet");
  spawnPoint.gem = pickup("key");
  std::vector<Object*> visited;
  spawnPoint.PerformRandomizer(visited);
  // If two kinds stayed, their names would run together and match no single kind.
  std::string stays;
  for (Object* each : object.children())
    if (each->active()) stays += each->name;
  EXPECT_EQ(visited.size(), stays.empty() ? 0u : 1u);
  Destroy(&object);
  return stays;
}

/// Whether a long run has a pickup of this kind.
bool Comes(std::string_view kind) {
  SpawnUpgradeManager::Instance().Restart();
  bool any = false;
  // There is no early exit: all 360 places are laid, 2500 apart, which is more than the gap of
  // 2400 that two pickups need.
  for (float z = 2100; z < 900000; z += 2500) any |= Lay(z) == kind;
  return any;
}

struct Places : testing::Test {
  PlainStreet street;
};

TEST_F(Places, KeepTheirDistance) {
  // The calls build on each other: the pickup at 2001 keeps 4400 empty (2399 further on) but not
  // 4402 (2401 further on).
  EXPECT_EQ(Lay(1999), "");
  EXPECT_NE(Lay(2001), "");
  EXPECT_EQ(Lay(4400), "");
  EXPECT_NE(Lay(4402), "");
}

TEST_F(Places, AKindComesAgainOnlyAfterItsOwnDistance) {
  std::map<std::string, float> last;
  const std::map<std::string, PropType> kinds{{"multiplier", PropType::doubleMultiplier},
                                              {"shoes", PropType::supershoes},
                                              {"magnet", PropType::coinmagnet},
                                              {"key", PropType::gem}};
  for (float z = 2100; z < 400000; z += 2500) {
    const std::string kind = Lay(z);
    if (!kinds.contains(kind)) continue;
    // A meter is 8 units of z, so a minimum of 100 meters would mean 800.
    const float distance = static_cast<float>(Upgrades::upgrades().at(kinds.at(kind)).minimumMeters) * 8;
    if (last.contains(kind)) EXPECT_GT(z, last[kind] + distance) << kind;
    last[kind] = z;
  }
  // Without this the test would also pass if hardly a kind came and nothing was compared.
  EXPECT_GE(last.size(), 3u);
}

TEST_F(Places, BoardsLieThereOnWednesdays) {
  for (const int day : {2, 3}) {
    runContext->dayOfWeek = day;
    EXPECT_EQ(Comes("board"), day == 3);
  }
}

TEST_F(Places, NoLetterLiesThereAfterTheWholeWord) {
  DailyWordsData::Instance();  // a new day clears the letters
  EXPECT_TRUE(Comes("letter"));
  // Letters came just before this, so their absence afterwards is due to the word.
  street.player().current_wordGet.Set(127);
  EXPECT_FALSE(Comes("letter"));
}

TEST(PlacesOfACity, NoJetpackLiesBeforeAChest) {
  const CityStage city({"Start"});
  TrackController& track = *TrackController::Instance();
  track.Restart();
  track.ResetALLtrack();
  track.LayTrackPieces(0);
  EXPECT_TRUE(Comes("jetpack"));
  track.LayTrackPieces(TrackController::chestZ[0]);
  track.nextChestIndex = 0;  // as if the chest were still to come
  EXPECT_FALSE(Comes("jetpack"));
}

}  // namespace
}  // namespace play
