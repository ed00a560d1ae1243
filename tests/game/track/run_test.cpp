#include <gtest/gtest.h>

#include "engine/content/assets.h"
#include "engine/core/clock.h"
#include "engine/core/random.h"
#include "engine/device/window.h"
#include "engine/draw/graphics.h"
#include "game/run/game.h"
#include "game/run/game_stats.h"
#include "game/run/revive/revive.h"
#include "game/run/runner/character.h"
#include "game/run/tutorial/tutorial_controller.h"
#include "game/track/coins/coin_pool.h"
#include "game/track/laying/track.h"
#include "game/track/laying/track_controller.h"
#include "tests/game/track/city_stage.h"
#include "tests/support/allocations.h"
#include "tests/support/auto_player.h"
#include "tests/support/environment.h"
#include "tests/support/server_time.h"

namespace play {
namespace {

/// Runs that play themselves through a city.
class Runs : public CityStage {
 public:
  explicit Runs(const std::string& city, int tutorialStep = TutorialStep::EndTutorial, std::string_view firstPiece = {})
      : CityStage({city}) {
    player().tutorialStep.Set(tutorialStep);
    Load<City>("City/" + city)->order = 0;  // runs begin here
    for (TrackPiece* piece : FindAll<TrackPiece>(true))
      if (piece->object().name == firstPiece)
        piece->GetAbove<Track>(true)->DefaultSubscene().trackPieces[TrackPieceType::Normal] = {piece};
    game().StartNewRun(false, false);
  }
  Game& game() const { return *Game::Instance(); }
  TrackController& track() const { return *TrackController::Instance(); }
  float z() const { return Character::Instance()->z; }

  /// Counts only the memory allocations of the game's frames, not those of the automatic player.
  void RunFor(double seconds) {
    for (const double end = clock.gameTime + seconds; clock.gameTime < end && !game().isDead;) {
      auto_.Play();
      const std::size_t before = Allocations();
      Frame(1.0 / 60);
      const std::size_t allocated = Allocations() - before;
      allocations += allocated;
      framesWithAllocations += allocated > 0;
    }
  }
  std::size_t allocations = 0;
  int framesWithAllocations = 0;

 private:
  AutoPlayer auto_;
};

class InCity : public testing::TestWithParam<const char*> {};

/// Runs through all parts of the city, with all its pieces. To run for an hour on other streets:
///   MINUTES=60 SEED=2 build/play/tests --gtest_filter=*ARunGoesOn*
TEST_P(InCity, ARunGoesOnAndOnAndAsksForNoMemory) {
  Runs runs(GetParam());
  const double minutes = EnvironmentNumber("MINUTES", 3);
  random.Seed(static_cast<std::uint64_t>(EnvironmentNumber("SEED", 1)));
  SetServerTime(clock.utc());  // or the game would ask for it now and then
  const CoinPool& pool = *CoinPool::Instance();
  const std::size_t coins = pool.GetAllBelow<TrackObject>(true).size();
  runs.RunFor(100);
  ASSERT_FALSE(runs.game().isDead) << runs.Place();
  runs.allocations = 0;
  runs.framesWithAllocations = 0;
  runs.RunFor(minutes * 60 - 100);
  EXPECT_FALSE(runs.game().isDead) << runs.Place();
  EXPECT_LT(runs.framesWithAllocations, 18 + (minutes - 3))
      << "A first stumble, a first train or the first of a late piece may need some, but not the track.";
  EXPECT_LE(pool.numberOfActiveCoins_high, coins) << "The pool has enough coins for the fullest street.";
  EXPECT_EQ(runs.Errors(), 0);
  std::cout << runs.framesWithAllocations << " frames allocated memory, " << pool.numberOfActiveCoins_high << " of "
            << coins << " coins were out\n";
}

INSTANTIATE_TEST_SUITE_P(Cities, InCity, testing::Values("Start", "Water"),
                         [](const auto& info) { return std::string(info.param); });
INSTANTIATE_TEST_SUITE_P(Worlds, InCity, testing::Values("CrazyRunner", "TeamWork"),
                         [](const auto& info) { return std::string(info.param); });

class InWorld : public testing::TestWithParam<std::string> {};

/// Measures the world on the ground and in the air, on the widest screen. It may cost as much as the cities.
TEST_P(InWorld, ARunIsDrawnWithinTheBudget) {
  Runs runs(GetParam());
  window->OpenOffscreen({60, 80});
  Graphics::Stats maxStats;
  for (int look = 1; look <= EnvironmentNumber("LOOKS", 24); ++look) {
    runs.RunFor(3.1);
    if (look % 12 == 9 && runs.game().IsInRunningMode() && runs.track().AllowFlypack1()) runs.game().StartFlypack();
    window->Capture();
    EXPECT_GT(graphics->stats.triangles, 20'000) << runs.Place();
    maxStats = {std::max(maxStats.drawCalls, graphics->stats.drawCalls),
                std::max(maxStats.triangles, graphics->stats.triangles)};
  }
  EXPECT_FALSE(runs.game().isDead) << runs.Place();
  EXPECT_LE(maxStats.drawCalls, CityStage::maxDrawCalls);
  EXPECT_LE(maxStats.triangles, CityStage::maxTriangles);
  std::cout << maxStats.drawCalls << " calls, " << maxStats.triangles << " triangles\n";
}

/// Runs in these worlds are rare, and the player has waited for this one. It mustn't end before the player looks up.
TEST_P(InWorld, TheFirstSecondsAskForNoMove) {
  Runs runs(GetParam());
  for (int start = 0; start < 8; ++start) {
    while (runs.z() < 500 && !runs.game().isDead) runs.Frames();
    ASSERT_FALSE(runs.game().isDead) << runs.Place();
    runs.game().StartTopMenu();
    runs.Frames(2);
    runs.game().StartNewRun(false, false);
    runs.Frames(2);
  }
}

INSTANTIATE_TEST_SUITE_P(Worlds, InWorld, testing::ValuesIn(CityStage::Worlds()),
                         [](const auto& info) { return info.param; });

TEST(FirstRun, LeadsThroughTheIntroductionIntoTheStreet) {
  Runs runs("Start", TutorialStep::Begin);
  runs.RunFor(10);
  EXPECT_TRUE(runs.track().IsRunningOnTutorialTrack);
  EXPECT_GT(runs.track().GetLastCheckPoint(runs.z()), 300);
  runs.RunFor(16);
  EXPECT_FALSE(runs.game().isDead) << runs.Place();
  EXPECT_FALSE(runs.track().IsRunningOnTutorialTrack);
  EXPECT_EQ(runs.player().tutorialStep(), TutorialStep::EndTutorial);
}

TEST(FirstRun, TheFirstRowOfCoinsIsThereHoweverSlowThePhoneIs) {
  for (const double framesPerSecond : {60, 30, 15}) {
    Runs runs("Start", TutorialStep::Begin);
    for (const double latest = clock.gameTime + 10; runs.z() < 260 && clock.gameTime < latest;)
      runs.Frame(1 / framesPerSecond);
    EXPECT_EQ(GameStats::Instance().coins(), 13) << framesPerSecond << " frames a second";
  }
}

/// A runner who has been pulled out of the water needs ground to run on.
TEST(Lagoon, ARevivedRunnerLeavesTheWaterBehind) {
  Runs runs("Water", TutorialStep::EndTutorial, "Leap");
  for (int i = 0; i < 600 && !runs.game().isDead; ++i) runs.Frames();
  ASSERT_TRUE(runs.game().isDead);
  EXPECT_GT(runs.z(), 120);  // where the planks end
  Revive::Instance()->SendRevive();
  for (int i = 0; i < 600 && runs.z() < 200; ++i) runs.Frames();
  EXPECT_FALSE(runs.game().isDead);
  EXPECT_GE(runs.z(), 200);
}

}  // namespace
}  // namespace play
