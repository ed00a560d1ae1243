// The picture goes on, and below a ceiling the street stays in it, however high he jumps.
#include <gtest/gtest.h>

#include "engine/core/clock.h"
#include "engine/draw/camera.h"
#include "engine/physics/character_controller.h"
#include "game/run/game.h"
#include "game/run/states/bound_jump.h"
#include "game/run/states/mine_car.h"
#include "game/track/laying/track.h"
#include "tests/game/track/city_stage.h"
#include "tests/rules/run_watch.h"

namespace play {
namespace {

/// A way below a ceiling, as distances along its piece, and the height of that ceiling.
struct Passage {
  const char *city, *piece;
  float begin, end, ceiling;
};

class InSight : public testing::TestWithParam<double> {  // frames a second
 protected:
  void StartRun() {
    game.StartNewRun(false, false);
    ASSERT_EQ(stage.Play("obstacles off; pickups off; wait state Running"), "");
  }

  void Wait(double seconds) {
    for (const double end = clock.gameTime + seconds; clock.gameTime < end;) stage.Frame(1 / GetParam());
  }

  /// From 100 before a piece to its end; he jumps whenever he can.
  void Pass(const Passage& passage, bool inCar) {
    SCOPED_TRACE(passage.piece);
    StartRun();
    const std::vector<TrackPiece*> all = FindAll<TrackPiece>(true);
    TrackPiece& piece = **std::ranges::find_if(all, [&](const TrackPiece* each) {
      return each->object().name == passage.piece && each->GetAbove<Track>(true)->cityName == passage.city;
    });
    track.LayTrackPiece(piece);
    const float start = piece.object().position().z;
    runner.z = start - 100;
    runner.object().SetPosition(track.GetPosition(runner.x, runner.z));
    if (inCar) game.ChangeState(MineCar::Instance());
    const RunWatch watch(Fail);
    while (runner.z < piece.End()) {
      runner.isJumpingHigher = !inCar;
      if (runner.characterController()->Grounded()) game.characterState()->HandleSwipe(SwipeDir::Up);
      stage.Frame(1 / GetParam());
      const glm::vec3 camera = Camera::Main()->object().position();
      const float along = camera.z - start;
      if (along > passage.begin && along < passage.end) ASSERT_LT(camera.y, passage.ceiling) << along;
    }
  }

  static void Fail(const Rule& rule, const std::string& what) {
    if (&rule != &Rules::sightIsSteady) ADD_FAILURE() << rule.says << ": " << what;  // obstacles are off
  }

  CityStage stage{{"Start", "Water", "Mine"}};
  Game& game = *Game::Instance();
  Character& runner = *Character::Instance();
  TrackController& track = *TrackController::Instance();
};

TEST_P(InSight, TheStreetBelowACeiling) {
  for (const Passage& passage : {Passage{"Start", "Subway", 160, 480, 29},
                                 {"Start", "Gatehouse", 120, 280, 50},
                                 {"Water", "Sewer", 160, 480, 29},
                                 {"Water", "WaterGate", 120, 280, 50}})
    Pass(passage, false);
}

TEST_P(InSight, TheRailsOnTheWayDown) { Pass({"Mine", "Shaft", 0, 0, 0}, true); }

TEST_P(InSight, AFlightThatBeginsInAJump) {
  StartRun();
  const RunWatch watch(Fail);
  Wait(0.5);
  runner.Jump();
  Wait(0.3);
  game.StartFlypack();
  Wait(2);
}

/// He is above the pad when he touches it, and enters its arc at his height.
TEST_P(InSight, AThrowThatBeginsInAJump) {
  StartRun();
  const RunWatch watch(Fail);
  Wait(0.5);
  runner.Jump();
  Wait(0.2);
  const glm::vec3 place = runner.object().position();
  BoundJump::Instance()->SetBoundJumpData(40, 300, 300, {place.x, 0, place.z});
  game.ChangeState(BoundJump::Instance());
  Wait(1.5);
}

INSTANTIATE_TEST_SUITE_P(FramesASecond, InSight, testing::Values(30, 60, 120),
                         [](const auto& info) { return testing::PrintToString(info.param); });

}  // namespace
}  // namespace play
