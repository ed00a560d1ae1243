/*
 * Checks helpers that follow the runner or move the camera, without a whole run. Two tests drive
 * objects on a bare Stage by its clock or by direct update calls with a chosen frame time. The
 * path history needs no stage and is simply fed with points.
 */
#include <gtest/gtest.h>

#include <cmath>
#include <glm/geometric.hpp>

#include "engine/core/object.h"
#include "game/run/camera/camera_shake_controller.h"
#include "game/run/camera/camera_wobble_controller.h"
#include "game/run/runner/follow_z.h"
#include "game/run/runner/path_history.h"
#include "tests/support/stage.h"

namespace play {
namespace {

TEST(FollowZ, StaysOnItsSideWhileItFollowsAndThenReturns) {
  Stage stage;
  Object &runner = MakeObject("runner"), &cloud = MakeObject("cloud");
  runner.SetPosition({-20, 5, 300});
  cloud.SetPosition({7, 0, 0});
  FollowZ& follow = cloud.Add<FollowZ>([&](FollowZ& made) { made.target = runner; });
  stage.Seconds(0.1);
  EXPECT_EQ(cloud.position(), glm::vec3(7, 0, 0));
  follow.SetEnabled(true);
  stage.Seconds(0.1);
  // Only x is the cloud's own: z is the runner's, and the height is 20 above the runner's 5.
  EXPECT_EQ(cloud.position(), glm::vec3(7, 25, 300));
  follow.SetEnabled(false);
  // No frame passes here, so disabling must put the cloud back at once.
  EXPECT_EQ(cloud.position(), glm::vec3(7, 0, 0));
}

TEST(PathHistory, LeapsAheadWithTheRunnerAndStartsAgainWithEachRun) {
  PathHistory trail;
  for (float z = 0; z <= 200; z += 2) trail.Add({0, 0, z, 8});
  trail.Add({20, 0, 1200, 8});
  // The leap goes from z 200 to 1200. Blending across it would give an x of 19 here instead of 20.
  EXPECT_NEAR(trail.At(1150).z, 1150, 0.1f);
  EXPECT_EQ(trail.At(1150).x, 20);
  trail.Add({0, 0, 0, 8});
  EXPECT_NEAR(trail.At(-50).z, -50, 0.1f);
  EXPECT_EQ(trail.At(-50).x, 0);
}

TEST(CameraShake, IsAsStrongAtEveryFrameRate) {
  const auto strength = [](float framesPerSecond) {
    Stage stage;
    CameraShakeController& shake = MakeObject("camera").Add<CameraShakeController>();
    double sum = 0;
    for (int shakes = 0; shakes < 500; ++shakes) {
      shake.Shake();
      for (float time = 0; time < shake.ShakeLength; time += 1 / framesPerSecond) {
        const glm::vec3 offset = shake.UpdateShakeController(1 / framesPerSecond);
        // Weighting by the frame's duration makes this a sum over time; otherwise 120 frames a
        // second would count double against 60.
        sum += glm::dot(offset, offset) / framesPerSecond;
      }
    }
    return std::sqrt(sum);
  };
  const double expected = strength(60);
  for (const float framesPerSecond : {20.0f, 30.0f, 120.0f})
    EXPECT_NEAR(strength(framesPerSecond) / expected, 1, 0.2) << framesPerSecond;
}

TEST(CameraWobble, NodsOnceAlongItsCurves) {
  Stage stage;
  CameraWobbleController& wobble = MakeObject("camera").Add<CameraWobbleController>();
  wobble.WobbleX_AC = KeyCurve{{0, 0}, {0.5f, 4}, {1, 0}};
  wobble.Wobble();
  // The peak of 4 comes out as -4, and the fourth step shows that the nod doesn't start again.
  for (const float nod : {0, -4, 0, 0}) EXPECT_FLOAT_EQ(wobble.UpdateWobbleController(0.25f).x, nod);
}

}  // namespace
}  // namespace play
