#include <gtest/gtest.h>

#include "tests/game/run/plain_street.h"
#include "tests/support/allocations.h"

namespace play {
namespace {

/// All that he can do on foot, and back to where he was.
void Dance(PlainStreet& street, int rounds) {
  for (int i = 0; i < rounds; ++i)
    for (const SwipeDir move : {SwipeDir::Left, SwipeDir::Up, SwipeDir::Right, SwipeDir::Down, SwipeDir::Right,
                                SwipeDir::Up, SwipeDir::Left, SwipeDir::None}) {
      street.Swipe(move);
      street.RunFor(0.6);
    }
}

TEST(Steady, RunningAsksForNoMemory) {
  PlainStreet street;
  Dance(street, 10);  // until the missions of a new player are done
  const std::size_t before = Allocations();
  Dance(street, 5);
  EXPECT_EQ(Allocations(), before);
  EXPECT_EQ(street.story, "");
}

}  // namespace
}  // namespace play
