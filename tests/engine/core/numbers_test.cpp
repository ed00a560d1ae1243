#include "engine/core/numbers.h"

#include <gtest/gtest.h>

#include <cmath>
#include <limits>

namespace play {
namespace {

constexpr int smallest = std::numeric_limits<int>::min();
constexpr int largest = std::numeric_limits<int>::max();

TEST(Numbers, RoundAsTheirNamesSay) {
  struct {
    double number;
    int truncated, halfEven, floor, ceiling;
  } cases[] = {
      {0.5, 0, 0, 0, 1},
      {1.5, 1, 2, 1, 2},
      {2.5, 2, 2, 2, 3},
      {-0.5, 0, 0, -1, 0},
      {-1.5, -1, -2, -2, -1},
      {-1.9, -1, -2, -2, -1},
      {0.49999999999999994, 0, 0, 0, 1},
      {7, 7, 7, 7, 7},
      {NAN, 0, 0, 0, 0},
      {3e9, largest, largest, largest, largest},
      {-INFINITY, smallest, smallest, smallest, smallest},
      {2147483647.5, largest, largest, largest, largest},
  };
  for (const auto& [number, truncated, halfEven, floor, ceiling] : cases) {
    EXPECT_EQ(Truncate(number), truncated) << number;
    EXPECT_EQ(RoundHalfEven(number), halfEven) << number;
    EXPECT_EQ(Floor(number), floor) << number;
    EXPECT_EQ(Ceiling(number), ceiling) << number;
  }
}

TEST(Numbers, LongsAreClampedOrWrappedToInts) {
  struct {
    std::int64_t number;
    int clamped, wrapped;
  } cases[] = {{5, 5, 5},
               {-5, -5, -5},
               {0x1'0000'0002, largest, 2},
               {0x8000'0000, largest, smallest},
               {-2'147'483'649, smallest, largest}};
  for (const auto& [number, clamped, wrapped] : cases) {
    EXPECT_EQ(ClampToInt(number), clamped) << number;
    EXPECT_EQ(WrapToInt(number), wrapped) << number;
  }
}

}  // namespace
}  // namespace play
