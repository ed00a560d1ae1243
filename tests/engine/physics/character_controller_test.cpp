/*
 * Moves a capsule over and against boxes and compares where it ends with positions worked out by
 * geometry. The tests place the runner, let Stand find the ground with a short move down, then
 * call Move and read the position and Grounded. They cover long runs over uneven rows, steps,
 * ramps, walls and ceilings, things that move into the runner, and motions that must be ignored.
 */
#include "engine/physics/character_controller.h"

#include <gtest/gtest.h>

#include <cmath>
#include <limits>

#include "engine/core/object.h"
#include "engine/physics/box_collider.h"
#include "engine/physics/physics.h"
#include "tests/support/stage.h"

namespace play {
namespace {

class CharacterControllerTest : public testing::Test {
 protected:
  Stage stage;
  // With its center at 7 and a height of 14, the capsule's lowest point is the object's own
  // position, so the tests can read position().y as the height of the feet.
  CharacterController& controller = MakeObject("Runner").Add<CharacterController>([](CharacterController& made) {
    made.center = {0, 7, 0};
    made.radius = 3;
    made.height = 14;
  });
  Object& runner = controller.object();

  /// A box. `topCenter` is the middle of its top.
  static Object& Top(const glm::vec3& topCenter, const glm::vec3& size, float slope = 0) {
    Object& object = MakeObject("Box");
    object.SetPosition(topCenter);
    object.SetAngles({-slope, 0, 0});
    object.Add<BoxCollider>([&](BoxCollider& box) {
      box.SetSize(size);
      // The box hangs below its object, so the object lies in the top face and a slope turns the
      // box about that point. The surface keeps its height at topCenter, whatever the angle.
      box.SetCenter({0, -size.y / 2, 0});
    });
    return object;
  }
  void Stand(const glm::vec3& position) {
    runner.SetPosition(position);
    controller.Move({0, -1, 0});
  }
};

TEST_F(CharacterControllerTest, RunsOverARowOfBoxesAsOverOne) {
  runner.SetAngles({0, 30, 0});  // the direction in which the runner looks doesn't matter
  // At 110000 neighboring floats are 1/128 = 0.0078 apart, hence the wider tolerance of 0.008 for
  // a step there.
  for (const float begin : {0.0f, 110000.0f})
    for (const int rate : {30, 60, 120}) {
      Object& row = MakeObject("Row");
      for (int i = 0; i < 100; ++i)  // gaps and steps of 0.01
        Top({0, i % 2 * 0.01f, begin + static_cast<float>(i) * 10.01f}, {20, 5, 10}).SetParent(&row);
      Stand({0, 0.5f, begin});
      const float frame = 1.0f / static_cast<float>(rate), speed = 110;
      float fall = 0;
      // Eight seconds at 110 are 880 units, which ends before the row does: its last box is
      // centered 991 units from the begin.
      for (int i = 1; i <= rate * 8; ++i) {
        const float before = runner.position().z;
        // On the ground the fall starts anew in each frame, in the air it adds up. Without the
        // reset the runner would press down harder and harder.
        fall = controller.Grounded() ? -200 * frame : fall - 200 * frame;
        controller.Move({0, fall * frame, speed * frame});
        ASSERT_TRUE(controller.Grounded()) << rate << " at " << runner.position().z;
        ASSERT_NEAR(runner.position().z - before, speed * frame, begin > 0 ? 0.008 : 1e-4) << rate;
        ASSERT_GT(runner.position().y, 0) << rate;
        ASSERT_LT(runner.position().y, 0.012) << rate;
      }
      Destroy(&row);
    }
}

TEST_F(CharacterControllerTest, StandsItsSkinWidthAboveTheGround) {
  Top({0, 0, 0}, {100, 10, 100});
  Stand({0, 0.9f, 0});
  EXPECT_TRUE(controller.Grounded());
  for (int i = 0; i < 1000; ++i) {
    controller.Move({0, -0.01f, 0});
    ASSERT_TRUE(controller.Grounded());
    // The ray finds the ground only if it starts above it, so the feet may not sink in at all,
    // even after 1000 pushes that add up to 10 units.
    ASSERT_TRUE(Physics::Raycast(runner.position(), {0, -1, 0}));
    ASSERT_LT(runner.position().y, 0.01f);
  }
  controller.Move({0, 0, 0});  // a pause
  EXPECT_TRUE(controller.Grounded());
  controller.Move({0, 5, 0});
  EXPECT_FALSE(controller.Grounded());
  controller.Move({0, -3, 0});  // it isn't pulled down to the ground
  EXPECT_FALSE(controller.Grounded());
  EXPECT_NEAR(runner.position().y, 2, 0.01);
}

TEST_F(CharacterControllerTest, ReactsToObstacles) {
  struct Case {
    const char* what;
    glm::vec3 top, size;
    float slope;
    glm::vec3 motion, end;
  };
  // Where the ends come from: the wall's front is at 15 - 5 = 10, and the radius of 3 stops the
  // runner at 7. The ceiling's underside is at 16, which leaves 2 above a head at 14. The edge of
  // the higher step is 0.5 below the center of the capsule's lower ball, so the ball stops sqrt(9
  // - 0.25) before it.
  for (const Case& each : {
           // On the 30 degree ramp the ball's center is 3 / cos above the surface, so the feet are
           // 3 less than that above it. Before the steep ramp the ball touches ground and slope at
           // once, 3 * tan of half of 55 degrees from where they meet.
           Case{"a wall stops it", {0, 20, 15}, {20, 20, 10}, 0, {0, 0, 20}, {0, 0, 7}},
           Case{"it slides along a wall", {0, 20, 15}, {60, 20, 10}, 0, {5, 0, 20}, {5, 0, 7}},
           Case{"it climbs a step", {0, 0.9f, 15}, {20, 20, 10}, 0, {0, 0, 15}, {0, 0.9f, 15}},
           Case{"a higher step is a wall",
                {0, 2.5f, 15},
                {20, 20, 10},
                0,
                {0, 0, 15},
                {0, 0, 15 - 5 - std::sqrt(9.0f - 0.25f)}},
           Case{"a ramp doesn't slow it down",
                {0, 0, 20},
                {20, 1, 60},
                30,
                {0, 0, 25},
                {0, 5 * std::tan(0.5236f) + 3 / std::cos(0.5236f) - 3, 25}},
           Case{"a steep ramp is a wall", {0, 0, 20}, {20, 1, 60}, 55, {0, 0, 25}, {0, 0, 20 - 3 * std::tan(0.48f)}},
           Case{"a ceiling stops it", {0, 20, 0}, {20, 4, 20}, 0, {0, 9, 0}, {0, 2, 0}},
           Case{"it climbs as far if it is pressed down", {0, 0.9f, 15}, {20, 20, 10}, 0, {0, -100, 15}, {0, 0.9f, 15}},
       }) {
    Object& ground = Top({0, 0, 0}, {200, 10, 200});
    Object& thing = Top(each.top, each.size, each.slope);
    Stand({0, 0.5f, 0});
    controller.Move(each.motion);
    const glm::vec3 end = runner.position();
    EXPECT_NEAR(end.x, each.end.x, 0.01) << each.what;
    EXPECT_NEAR(end.y, each.end.y, 0.01) << each.what;
    EXPECT_NEAR(end.z, each.end.z, 0.01) << each.what;
    Destroy(&ground);
    Destroy(&thing);
  }
}

TEST_F(CharacterControllerTest, DoesNotStandOnSteepThings) {
  Top({0, 0, 0}, {60, 1, 200}, 60);
  runner.SetPosition({0, 20, 0});
  float last = 20;
  for (int i = 0; i < 10; ++i) {
    controller.Move({0, -5, 0});
    EXPECT_FALSE(controller.Grounded());
    // It slides down the slope instead of resting on it, so each move must still bring it lower.
    EXPECT_LT(runner.position().y, last);
    last = runner.position().y;
  }
}

TEST_F(CharacterControllerTest, IsPushedOutOfWhatMovesIntoIt) {
  Top({0, 0, 0}, {200, 10, 200});
  Object& train = Top({0, 30, 100}, {18, 30, 60});
  Stand({0, 0.5f, 0});
  for (int i = 0; i < 40; ++i) {
    // After 40 steps of 3 the train's center is at 100 - 120 = -20. Its front is 30 further and
    // pushes the runner's center 3 ahead of itself.
    train.SetPosition(train.position() - glm::vec3(0, 0, 3));
    controller.Move({0, -0.1f, 0});
  }
  EXPECT_NEAR(runner.position().z, -20 - 30 - 3, 0.01);
  EXPECT_NEAR(runner.position().y, 0, 0.01);
  EXPECT_TRUE(controller.Grounded());

  // The underside is now at 42 - 30 = 12, inside a capsule that reaches up to 14.
  train.SetPosition({0, 30 + 12, -53});  // comes down on the runner's head; the ground still holds
  controller.Move({0, -0.1f, 0});
  EXPECT_GT(runner.position().y, 0);
}

TEST_F(CharacterControllerTest, PassesThroughWhenItDoesNotCollide) {
  Top({0, 20, 15}, {20, 20, 10});
  controller.collides = false;
  controller.Move({0, -2, 30});
  EXPECT_EQ(runner.position(), glm::vec3(0, -2, 30));
  controller.SetEnabled(false);
  controller.Move({0, -2, 30});
  EXPECT_EQ(runner.position(), glm::vec3(0, -2, 30));
  controller.SetEnabled(true);
  // One component that isn't finite rejects the whole motion, so that it can't spoil the position.
  controller.Move({0, std::numeric_limits<float>::quiet_NaN(), 0});
  EXPECT_EQ(runner.position(), glm::vec3(0, -2, 30));
  EXPECT_TRUE(stage.Logged("isn't a finite number"));
}

}  // namespace
}  // namespace play
