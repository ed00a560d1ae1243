// These tests check that the camera never jumps, and that it stays below a ceiling, however high the runner jumps.
#include <gtest/gtest.h>

#include "engine/core/clock.h"
#include "engine/draw/camera.h"
#include "engine/draw/mesh_renderer.h"
#include "engine/physics/character_controller.h"
#include "engine/physics/physics.h"
#include "game/run/game.h"
#include "game/run/states/bound_jump.h"
#include "game/run/states/mine_car.h"
#include "game/track/coins/coin.h"
#include "game/track/laying/track.h"
#include "tests/game/track/city_stage.h"
#include "tests/rules/run_rule_checker.h"

namespace play {
namespace {

/// A stretch below a ceiling: where it begins and ends on its piece, and how high the ceiling is.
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

  /// Begins a run 100 units before this piece.
  TrackPiece& RunTowards(const std::string& city, const std::string& name) {
    StartRun();
    const std::vector<TrackPiece*> all = FindAll<TrackPiece>(true);
    TrackPiece& piece = **std::ranges::find_if(all, [&](const TrackPiece* each) {
      return each->object().name == name && each->GetAbove<Track>(true)->cityName == city;
    });
    track.LayTrackPiece(piece);
    runner.z = piece.object().position().z - 100;
    runner.object().SetPosition(track.GetPosition(runner.x, runner.z));
    return piece;
  }

  /// Runs through a passage, and jumps whenever possible.
  void Pass(const Passage& passage, bool inCar) {
    SCOPED_TRACE(passage.piece);
    TrackPiece& piece = RunTowards(passage.city, passage.piece);
    const float start = piece.object().position().z;
    if (inCar) game.ChangeState(MineCar::Instance());
    const RunRuleChecker checker(Fail);
    while (runner.z < piece.End()) {
      runner.isJumpingHigher = !inCar;
      if (runner.characterController()->Grounded()) game.characterState()->HandleSwipe(SwipeDir::Up);
      stage.Frame(1 / GetParam());
      const glm::vec3 camera = Camera::Main()->object().position();
      const float along = camera.z - start;
      if (along > passage.begin && along < passage.end) ASSERT_LT(camera.y, passage.ceiling) << along;
    }
  }

  /// What hides this position from the camera, or "". Faces that look away from the camera aren't drawn, and things
  /// overhead dissolve in front of it.
  static std::string HiddenBy(const glm::vec3& position, const TrackPiece& piece) {
    const glm::vec3 eye = Camera::Main()->object().position(), middle = (eye + position) / 2.0f;
    for (const MeshRenderer* part : piece.GetAllBelow<MeshRenderer>()) {
      const Bounds bounds = part->Bounds();
      const bool isApart =
          glm::any(glm::greaterThan(glm::abs(bounds.center - middle), bounds.extent + glm::abs(eye - position) / 2.0f));
      if (isApart || part->material()->shaderName() == "Overhead") continue;
      const Mesh& mesh = *part->mesh();
      for (std::size_t i = 0; i < mesh.indices.size(); i += 3) {
        std::array<glm::vec3, 3> corner;  // relative to the camera
        for (std::size_t k = 0; k < 3; ++k)
          corner[k] = part->object().ToWorld(mesh.vertices[mesh.indices[i + k]].position) - eye;
        const glm::vec3 toPosition = position - eye,
                        outwards = glm::cross(corner[1] - corner[0], corner[2] - corner[0]);
        const auto isWithin = [&](int a, int b) { return glm::dot(glm::cross(corner[a], corner[b]), toPosition) < 0; };
        const float distance = glm::dot(outwards, corner[0]), reach = glm::dot(outwards, toPosition);
        if (distance < 0 && reach < distance && isWithin(0, 1) && isWithin(1, 2) && isWithin(2, 0))
          return part->object().Path();
      }
    }
    return "";
  }

  static void Fail(const Rule& rule, const std::string& what) {
    if (&rule != &Rules::sightIsSteady) ADD_FAILURE() << rule.description << ": " << what;  // obstacles are off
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

/// The runner jumps in super shoes, in front of stairs that lead down into a hall.
TEST_P(InSight, ARunnerWhoJumpsOntoStairs) {
  constexpr float stairs = 80, hall = 160, ceiling = 29, head = 15;
  for (const float speed : {110.0f, 220.0f}) {
    game.speed.min = game.speed.max = speed;
    for (const float distance : {5, 30, 60, 90}) {
      SCOPED_TRACE(Format("{0} in front of the stairs, at speed {1}", {distance, speed}));
      const float start = RunTowards("Water", "Sewer").object().position().z;
      runner.isJumpingHigher = true;
      while (runner.z < start + stairs - distance) stage.Frame(1 / GetParam());
      game.characterState()->HandleSwipe(SwipeDir::Up);
      while (runner.z < start + hall) stage.Frame(1 / GetParam());
      EXPECT_LT(runner.object().position().y + head, ceiling);
    }
  }
}

TEST_P(InSight, TheRailsOnTheWayDown) { Pass({"Mine", "Shaft", 0, 0, 0}, true); }

TEST_P(InSight, AFlightThatBeginsInAJump) {
  StartRun();
  const RunRuleChecker checker(Fail);
  Wait(0.5);
  runner.Jump();
  Wait(0.3);
  game.StartFlypack();
  Wait(2);
}

TEST_P(InSight, ARunnerWhoFliesOutOfAHall) {
  for (const auto& [city, name] : {std::pair("Start", "Subway"), {"Water", "Sewer"}}) {
    const TrackPiece& piece = RunTowards(city, name);
    while (runner.z < piece.object().position().z + 200) stage.Frame(1 / GetParam());
    game.StartFlypack();
    for (const double end = clock.gameTime + 1.5; clock.gameTime < end;) {
      stage.Frame(1 / GetParam());
      const glm::vec3 position = runner.object().position();
      ASSERT_EQ(HiddenBy(position + glm::vec3(0, 10, 0), piece), "") << name << " when the runner is at " << position.y;
    }
  }
}

/// The runner touches the pad from above, and enters its arc at this height.
TEST_P(InSight, AThrowThatBeginsInAJump) {
  StartRun();
  const RunRuleChecker checker(Fail);
  Wait(0.5);
  runner.Jump();
  Wait(0.2);
  const glm::vec3 position = runner.object().position();
  BoundJump::Instance()->SetBoundJumpData(40, 300, 300, {position.x, 0, position.z});
  game.ChangeState(BoundJump::Instance());
  Wait(1.5);
}

/// The run ends just past a train, while the camera is still in front of it.
TEST_P(InSight, ARunnerWhoHasCrashedBehindATrain) {
  const TrackPiece& piece = RunTowards("Start", "Gorge");
  stage.Play("obstacles on");
  const glm::vec3 end = Physics::Raycast({-20, 10, piece.End()}, {0, 0, -1}).point;
  runner.z = end.z + 6;
  runner.object().SetPosition({end.x, 0, runner.z});
  game.characterState()->HandleCriticalHit(true);
  Wait(0.5);
  EXPECT_EQ(HiddenBy(runner.object().position() + glm::vec3(0, 7, 0), piece), "");
  EXPECT_TRUE(Physics::Raycast({20, 10, piece.End()}, {0, 0, -1}, piece.End() - end.z + 10)) << "beside the runner";
}

/// A hurdle below an arc of coins stops the runner, so that some coins stay close to the camera.
TEST_P(InSight, ARunnerWhoHasCrashedBelowCoins) {
  RunTowards("Start", "Gorge");
  stage.Play("obstacles on");
  while (!game.isDead) stage.Frame(1 / GetParam());
  Wait(0.5);
  const glm::vec3 eye = Camera::Main()->object().position();
  for (const Coin* coin : FindAll<Coin>())
    if (coin->canPickup() && coin->meshRenderer->enabled())
      EXPECT_GT(glm::distance(coin->object().position(), eye), 50);
}

INSTANTIATE_TEST_SUITE_P(FramesASecond, InSight, testing::Values(30, 60, 120),
                         [](const auto& info) { return testing::PrintToString(info.param); });

}  // namespace
}  // namespace play
