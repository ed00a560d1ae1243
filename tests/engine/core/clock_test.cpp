#include "engine/core/clock.h"

#include <gtest/gtest.h>

namespace play {
namespace {

/// Advances the clock as one frame on a phone does. `device` is the time that the phone shows.
void Follow(DateTime device) {
  clock.Advance(1.0 / 60);
  clock.SetUtc(device);
}

class WallClock : public testing::Test {
 protected:
  WallClock() {
    clock = {};
    clock.SetUtc(evening);
    clock.earliest = DateTime(2026, 1, 1);
  }
  ~WallClock() override { clock = {}; }

  const DateTime evening{2030, 1, 2, 20}, emptied{1970, 1, 1};
};

TEST_F(WallClock, ContinuesWhileTheDeviceShowsAnImpossibleTime) {
  Follow(emptied);
  EXPECT_EQ(clock.utc().midnight(), evening.midnight());
  Follow(emptied + Duration::Minutes(10));
  Follow(emptied + Duration::Minutes(9.999));  // a step back of less than a second is ignored
  EXPECT_NEAR((clock.utc() - evening).totalSeconds(), 600, 1);
  Follow(evening + Duration::Days(3));
  EXPECT_EQ(clock.utc(), evening + Duration::Days(3));
  Follow(evening);
  EXPECT_EQ(clock.utc(), evening) << "it was ahead, and is right again";
}

TEST_F(WallClock, ContinuesAfterARestart) {
  for (const auto& [device, utc] :
       {std::pair{emptied + Duration::Hours(5), evening + Duration::Hours(3)},  // 3 hours later
        {emptied, evening},                                                     // the battery was empty once more
        {DateTime(2031, 5, 6), DateTime(2031, 5, 6)}}) {
    clock = {};
    clock.SetUtc(device);
    clock.earliest = DateTime(2026, 1, 1);
    clock.ContinueFrom(evening, emptied + Duration::Hours(2));
    EXPECT_EQ(clock.utc(), utc) << ToString(device);
    EXPECT_EQ(clock.deviceUtc(), device);
  }
}

}  // namespace
}  // namespace play
