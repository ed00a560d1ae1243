#include "engine/core/random.h"

#include <gtest/gtest.h>

#include <array>
#include <limits>

#include <glm/geometric.hpp>

namespace play {
namespace {

TEST(Random, GivesTheSameNumbersForTheSameSeedOnEveryPlatform) {
  Random random(1234567);
  for (int round = 0; round < 2; ++round) {
    for (const int expected : {350, 173, 532, 249, 889}) EXPECT_EQ(random.Below(1000), expected);
    random.Seed(1234567);
  }
}

TEST(Random, WholeNumbersReachBothEndsEqually) {
  Random random(1);
  std::array<int, 6> counts{};
  for (int i = 0; i < 60'000; ++i) ++counts.at(static_cast<std::size_t>(random.From(1).UpTo(6) - 1));
  for (const int count : counts) EXPECT_NEAR(count, 10'000, 400);

  for (int i = 0; i < 100; ++i) {
    EXPECT_LT(random.Below(2), 2);
    EXPECT_EQ(random.From(-3).Below(-2), -3);
  }
}

TEST(Random, RangesWithoutOrWithAllNumbers) {
  Random random(1);
  EXPECT_EQ(random.Below(0), 0);
  EXPECT_EQ(random.From(5).Below(5), 5);
  EXPECT_EQ(random.From(5).UpTo(2), 5);

  constexpr int smallest = std::numeric_limits<int>::min(), largest = std::numeric_limits<int>::max();
  int negative = 0;
  for (int i = 0; i < 1000; ++i) negative += random.From(smallest).UpTo(largest) < 0;
  EXPECT_NEAR(negative, 500, 80);
  EXPECT_EQ(random.From(3).Below(smallest), 3);
}

TEST(Random, FloatsStayInTheirRange) {
  Random random(3);
  double sum = 0;
  for (int i = 0; i < 100'000; ++i) {
    const float unit = random.Unit();
    ASSERT_TRUE(unit >= 0 && unit <= 1);
    const float narrow = random.From(1.0f).Below(1.0000001f);  // no other float lies between the two
    ASSERT_EQ(narrow, 1);
    const float reversed = random.From(2.0f).UpTo(-2.0f);
    ASSERT_TRUE(reversed >= -2 && reversed <= 2);
    sum += random.UnitBelow();
  }
  EXPECT_NEAR(sum / 100'000, 0.5, 0.005);
}

TEST(Random, PointsFillTheSphere) {
  Random random(4);
  int inner = 0;
  for (int i = 0; i < 20'000; ++i) {
    const float distance = glm::length(random.InsideUnitSphere());
    ASSERT_LE(distance, 1.00001f);
    inner += distance < 0.5f;
  }
  EXPECT_NEAR(inner, 20'000 / 8, 200);
}

}  // namespace
}  // namespace play
