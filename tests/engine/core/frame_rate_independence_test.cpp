#include "engine/core/frame_rate_independence.h"

#include <gtest/gtest.h>

#include "engine/core/clock.h"
#include "engine/core/maths.h"

namespace play {
namespace {

TEST(FrameRateIndependence, GivesTheSameResultAtEveryFrameRate) {
  for (const int framesPerSecond : {15, 20, 30, 60, 120}) {
    clock = {};
    float value = 0;
    int pieces = 0;
    SpreadWork work(2);
    for (int frame = 0; frame < framesPerSecond / 5; ++frame) {
      clock.Advance(1.0 / framesPerSecond);
      value = Lerp(value, 100.0f, LerpFactor(0.1f, clock.frameTime));
      do ++pieces;
      while (!work.FillsFrame());
    }
    EXPECT_NEAR(value, 71.76f, 0.01f) << framesPerSecond;  // 100 * (1 - 0.9 ^ 12)
    EXPECT_EQ(pieces, std::max(24, 2 * framesPerSecond / 5)) << framesPerSecond;
  }
}

}  // namespace
}  // namespace play
