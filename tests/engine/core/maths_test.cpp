#include "engine/core/maths.h"

#include <gtest/gtest.h>

#include <cmath>

#include <glm/geometric.hpp>

namespace play {
namespace {

void ExpectNear(const glm::vec3& actual, const glm::vec3& expected) {
  EXPECT_LT(glm::distance(actual, expected), 1e-4f) << actual.x << ' ' << actual.y << ' ' << actual.z << " instead of "
                                                    << expected.x << ' ' << expected.y << ' ' << expected.z;
}

TEST(Maths, LerpClampsItsFactorAndLerpUnclampedDoesNot) {
  EXPECT_EQ(Lerp(10.0f, 20.0f, 1.5f), 20);
  EXPECT_EQ(Lerp(10.0f, 20.0f, -1.0f), 10);
  EXPECT_EQ(LerpUnclamped(10.0f, 20.0f, 1.5f), 25);
  EXPECT_EQ(SmoothStep(0, 1, 0.25f), 0.15625f);
  EXPECT_EQ(SmoothStep(2, 4, 7), 4);
}

TEST(Maths, SmoothDampArrivesWithoutPassingTheTarget) {
  float value = 0, velocity = 0;
  for (int frame = 0; frame < 120; ++frame) {
    const float before = value;
    value = SmoothDamp(value, 10, velocity, 0.2f, 1.0f / 60);
    ASSERT_GE(value, before);
    ASSERT_LE(value, 10);
    if (frame == 0) {
      EXPECT_NEAR(value, 10 - (10 + 100 / 60.0) * std::exp(-1 / 6.0), 0.003);  // where an exact spring would be
      EXPECT_NEAR(velocity, 14.1, 0.1);
    }
  }
  EXPECT_NEAR(value, 10, 0.001);

  velocity = 1000;  // so fast that it would fly past the target
  EXPECT_EQ(SmoothDamp(9.0f, 10.0f, velocity, 0.2f, 0.1f), 10);
  EXPECT_EQ(velocity, 0);
}

TEST(Maths, SmoothDampChangesNothingInAPause) {
  float velocity = 3;
  EXPECT_EQ(SmoothDamp(1.1f, 5.3f, velocity, 0, 0), 1.1f);
  EXPECT_EQ(velocity, 3);
  glm::vec3 velocities{1, 2, 3};
  EXPECT_EQ(SmoothDamp(glm::vec3(5), glm::vec3(5), velocities, 0.3f, 0), glm::vec3(5));
  EXPECT_EQ(velocities, glm::vec3(1, 2, 3));
}

TEST(Maths, MoveTowardsStopsAtTheTarget) {
  EXPECT_EQ(MoveTowards(0, 5, 2), 2);
  EXPECT_EQ(MoveTowards(0, -5, 2), -2);
  EXPECT_EQ(MoveTowards(4.5f, 5, 2), 5);
  EXPECT_EQ(MoveTowards(0, 5, -2), -2);
  ExpectNear(MoveTowards(glm::vec3(0), {3, 4, 0}, 2.5f), {1.5f, 2, 0});
  ExpectNear(MoveTowards(glm::vec3(1), glm::vec3(1), 0), glm::vec3(1));
}

TEST(Maths, EulerTurnsAboutZThenXThenY) {
  ExpectNear(Euler({0, 90, 0}) * glm::vec3(0, 0, 1), {1, 0, 0});   // forward turns to the right
  ExpectNear(Euler({90, 0, 0}) * glm::vec3(0, 0, 1), {0, -1, 0});  // forward turns down
  ExpectNear(Euler({0, 0, 90}) * glm::vec3(1, 0, 0), {0, 1, 0});
  ExpectNear(Euler({90, 90, 0}) * glm::vec3(0, 1, 0), {1, 0, 0});
  ExpectNear(Euler({90, 0, 90}) * glm::vec3(1, 0, 0), {0, 0, 1});
}

TEST(Maths, EulerDegreesGiveTheSameRotationBack) {
  ExpectNear(EulerDegrees(Euler({10, 20, 30})), {10, 20, 30});
  ExpectNear(EulerDegrees(Euler({-10, -90, 180})), {350, 270, 180});
  for (const glm::vec3 degrees : {glm::vec3(53, 183, 360), {90, 40, 10}, {-90, 40, 10}, {120, 30, 200}, {0, 0, 0}}) {
    const glm::quat rotation = Euler(degrees), again = Euler(EulerDegrees(rotation));
    ExpectNear(again * glm::vec3(0, 0, 1), rotation * glm::vec3(0, 0, 1));
    ExpectNear(again * glm::vec3(0, 1, 0), rotation * glm::vec3(0, 1, 0));
  }
}

TEST(Maths, LookRotationLooksAlongEveryDirection) {
  for (const glm::vec3 forward : {glm::vec3(0, 0, 1), {0, 0, -1}, {1, 0, 0}, {3, -2, 1}, {0, 5, 0}, {0, -5, 0}}) {
    const glm::quat rotation = LookRotation(forward);
    ExpectNear(rotation * glm::vec3(0, 0, 1), glm::normalize(forward));
    EXPECT_GE((rotation * glm::vec3(0, 1, 0)).y, -1e-4f) << "the head is up";
    EXPECT_NEAR(glm::length(rotation), 1, 1e-5);
  }
  ExpectNear(LookRotation({1, 0, 0}, {0, 0, 1}) * glm::vec3(0, 1, 0), {0, 0, 1});
  ExpectNear(LookRotation({1, 0, 0}, {1, 0, 0}) * glm::vec3(0, 0, 1), {1, 0, 0});
  EXPECT_EQ(LookRotation({0, 0, 0}), glm::quat(1, 0, 0, 0));
}

TEST(Maths, NlerpTakesTheShorterWay) {
  const glm::quat from = Euler({0, 350, 0}), to = Euler({0, 10, 0});
  ExpectNear(Nlerp(from, to, 0.5f) * glm::vec3(0, 0, 1), {0, 0, 1});
  ExpectNear(Nlerp(from, -to, 0.5f) * glm::vec3(0, 0, 1), {0, 0, 1});
  ExpectNear(Nlerp(from, to, 2) * glm::vec3(0, 0, 1), to * glm::vec3(0, 0, 1));
}

}  // namespace
}  // namespace play
