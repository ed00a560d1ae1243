#include <gtest/gtest.h>

#include "engine/core/object.h"
#include "game/run/camera/camera_wobble_controller.h"
#include "game/run/runner/follow_z.h"
#include "tests/support/stage.h"

namespace play {
namespace {

TEST(FollowZ, KeepsItsSideWhileItFollowsAndThenGoesHome) {
  Stage stage;
  Object &runner = MakeObject("runner"), &cloud = MakeObject("cloud");
  runner.SetPosition({-20, 5, 300});
  cloud.SetPosition({7, 0, 0});
  FollowZ& follow = cloud.Add<FollowZ>([&](FollowZ& made) { made.target = runner; });
  stage.Seconds(0.1);
  EXPECT_EQ(cloud.position(), glm::vec3(7, 0, 0));
  follow.SetEnabled(true);
  stage.Seconds(0.1);
  EXPECT_EQ(cloud.position(), glm::vec3(7, 25, 300));
  follow.SetEnabled(false);
  EXPECT_EQ(cloud.position(), glm::vec3(7, 0, 0));
}

TEST(CameraWobble, NodsOnceAlongItsCurves) {
  Stage stage;
  CameraWobbleController& wobble = MakeObject("camera").Add<CameraWobbleController>();
  wobble.WobbleX_AC = KeyCurve{{0, 0}, {0.5f, 4}, {1, 0}};
  wobble.Wobble();
  for (const float nod : {0, -4, 0, 0}) EXPECT_FLOAT_EQ(wobble.UpdateWobbleController(0.25f).x, nod);
}

}  // namespace
}  // namespace play
