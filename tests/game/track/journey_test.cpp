/*
 * Lets an automatic player run through the cities frame by frame, and reports crashes,
 * standstills, growing memory and pictures over the drawing budget as test failures. The fixture's
 * constructor starts a run, and RunFor() drives it while it counts visited cities, modes of
 * movement and frames that allocate. These counts carry over from one call of RunFor() to the
 * next, so a test can run in portions and judge the sum, or reset a count in between.
 */
#include <gtest/gtest.h>
#include <malloc.h>

#include <map>
#include <set>

#include "engine/core/clock.h"
#include "engine/core/error_watch.h"
#include "engine/core/random.h"
#include "engine/device/window.h"
#include "engine/draw/graphics.h"
#include "game/run/game.h"
#include "game/run/revive/revive.h"
#include "game/run/states/character_state.h"
#include "game/startup/global_init.h"
#include "game/track/coins/coin_pool.h"
#include "tests/game/track/city_stage.h"
#include "tests/support/allocations.h"
#include "tests/support/auto_player.h"
#include "tests/support/environment.h"

namespace play {
namespace {

/// One run with all cities open. The player only takes portals to the cities that the run has visited least often.
class Journey : public testing::Test, public RefTarget {
 protected:
  Journey() {
    DiscardInfoLines();  // as the program does for a player
    stage.OpenAllCities();
    random.Seed(static_cast<std::uint64_t>(EnvironmentNumber("SEED", 1)));
    // With visits {2, 1, 1} the player accepts the cities 1 and 2 and refuses 0, so no city can
    // fall far behind the others.
    player.takesPortalTo = [this](int destination) {
      return visits[static_cast<std::size_t>(destination)] <= std::ranges::min(visits);
    };
    Character::Instance()->OnCriticalHit.Add(this, [this](CriticalHitType) { Fail("The runner crashes"); });
    game.OnGameEnded.Add(this, [this] { Fail("The run ends"); });
    game.StartNewRun(false, false);
  }

  // ADD_FAILURE does not stop the test, so one run can report several failures, with the place of
  // each.
  void Fail(const char* what) const {
    const Character& runner = *Character::Instance();
    ADD_FAILURE() << what << " " << CityStage::Place() << ", in lane " << runner.trackIndex << ", "
                  << runner.object().position().y << " high, at speed " << game.currentSpeed()
                  << (runner.isJumpingHigher ? " with high jumps" : "");
  }

  // Time is game time, not real time. The loop also ends after 300 frames in a row without any
  // change of z. Since `standing` keeps that value, later calls then return at once instead of
  // reporting the same standstill again.
  void RunFor(double seconds) {
    for (const double end = clock.gameTime + seconds; clock.gameTime < end && standing < 5 * 60;) {
      player.Play();
      // Taken after Play(), so what the automatic player itself allocates is not held against the
      // game.
      const std::size_t before = Allocations();
      const float from = Character::Instance()->z;
      stage.Frames();
      standing = Character::Instance()->z == from ? standing + 1 : 0;
      if (standing == 5 * 60) Fail("The runner is stuck");
      framesWithAllocations += Allocations() > before;
      if (game.isDead) Revive::Instance()->SendRevive();  // so that one run shows all its crashes
      if (const CharacterState* state = game.characterState()) modes.insert(state->GetComponentType().name);
      // Only a change of city counts as a visit, not each frame spent there. As `city` begins at
      // -1, the first city of the run counts too.
      const int now = TrackController::Instance()->GetCurrentCity()->order;
      if (now != city) ++visits[static_cast<std::size_t>(city = now)];
    }
  }

  // Members are initialised in this order, so the stage is built before Game::Instance() is asked
  // for.
  CityStage stage;
  Game& game = *Game::Instance();
  AutoPlayer player;
  int city = -1;
  std::vector<int> visits = std::vector<int>(CityStage::All().size());  // by the cities' `order`
  std::set<std::string_view> modes;
  int framesWithAllocations = 0, standing = 0;  // both in frames
};

/// To run for an hour: MINUTES=60 SEED=2 build/play/tests --gtest_filter=Journey.Leads*
TEST_F(Journey, LeadsThroughAllCitiesWithoutACrash) {
  // Half of the minutes, in seconds: 14 * 30 = 420. The first half warms everything up, and only
  // the second is measured for memory.
  const double half = EnvironmentNumber("MINUTES", 14) * 30;
  RunFor(half);
  const std::size_t memory = mallinfo2().uordblks;
  framesWithAllocations = 0;
  RunFor(half);
  EXPECT_GT(std::ranges::min(visits), 0) << testing::PrintToString(visits);
  for (const char* mode : {"Flypack", "MineCar", "MineBoundJump", "BoundJump", "SpringJump", "WallWalking", "SpeedUp"})
    EXPECT_TRUE(modes.contains(mode)) << mode;
  // Compared as a sum, because the sizes are unsigned and a difference would wrap around if memory
  // had shrunk.
  EXPECT_LT(mallinfo2().uordblks, memory + 1'000'000);
  EXPECT_LT(framesWithAllocations, 12) << "What happens for the first time may need some, but not the track.";
  std::cout << "visits " << testing::PrintToString(visits) << ", frames that asked for memory " << framesWithAllocations
            << ", bytes more " << static_cast<std::ptrdiff_t>(mallinfo2().uordblks - memory) << "\n";
  game.StartTopMenu();
  stage.Frames(2);
  EXPECT_EQ(CoinPool::Instance()->numberOfActiveCoins, 0);
}

/// Runs far enough in each city to meet even the hardest pieces. STAY=10 SEED=2 runs for ten minutes in each.
TEST_F(Journey, GoesOnInEachCityForWhoeverHasComeFar) {
  MakeObject("settings").Add<GlobalInit>();
  const double minutes = EnvironmentNumber("STAY", 5);
  // Replaces the fixture's rule, so the runner stays in the city that the loop has chosen.
  player.takesPortalTo = [](int) { return false; };
  for (const std::string& name : CityStage::All()) {
    game.StartTopMenu();
    stage.Frames(2);
    ASSERT_EQ(stage.Play("city " + name), "");
    game.StartNewRun(false, false);
    RunFor(minutes * 60);
    // The bound does not scale with STAY. In the default 300 seconds it takes about 167 units a
    // second, counted from z = 0.
    EXPECT_GT(Character::Instance()->z, 50000) << name;
  }
}

/// Measures each city on the ground and in the air, on the widest screen.
TEST_F(Journey, IsDrawnWithinTheBudget) {
  window->OpenOffscreen({60, 80});
  std::map<std::string, Graphics::Stats> maxStats;
  // 90 looks, 3.1 seconds apart, cover 279 seconds of running. Looks 0, 8, 16 and so on try to
  // start a flight first.
  for (int look = 0; look < EnvironmentNumber("LOOKS", 90); ++look) {
    RunFor(3.1);
    if (look % 8 == 0 && game.IsInRunningMode() && TrackController::Instance()->AllowFlypack1()) game.StartFlypack();
    window->Capture();
    const Graphics::Stats stats = graphics->stats;
    // An empty picture would keep to both limits below, so this makes sure that the city was drawn
    // at all.
    EXPECT_GT(stats.triangles, 20'000) << CityStage::Place();
    EXPECT_LE(stats.drawCalls, CityStage::maxDrawCalls) << CityStage::Place();
    EXPECT_LE(stats.triangles, CityStage::maxTriangles) << CityStage::Place();
    Graphics::Stats& here = maxStats[TrackController::Instance()->GetCurrentCity()->cityName +
                                     (game.IsInFlypackMode() ? " in flight" : "")];
    // The two peaks are kept separately and may come from different pictures: {900, 50000} and
    // {800, 60000} give {900, 60000}.
    here = {std::max(here.drawCalls, stats.drawCalls), std::max(here.triangles, stats.triangles)};
  }
  for (const auto& [where, stats] : maxStats)
    std::cout << where << ": " << stats.drawCalls << " calls, " << stats.triangles << " triangles\n";
}

}  // namespace
}  // namespace play
