#include <gtest/gtest.h>

#include "engine/content/assets.h"
#include "engine/core/clock.h"
#include "game/run/game_stats.h"
#include "game/track/laying/track_object.h"
#include "game/track/powerups/character_attachment_collection.h"
#include "game/track/powerups/super_shoes.h"
#include "tests/game/run/plain_street.h"
#include "tests/support/allocations.h"
#include "tests/support/server_time.h"

namespace play {
namespace {

/// Makes every move that is possible on foot, and ends in the same lane.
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
  SetServerTime(clock.utc());  // or the game would ask for it now and then
  Dance(street, 10);           // until the missions of a new player are done
  const std::size_t before = Allocations();
  Dance(street, 5);
  EXPECT_EQ(Allocations(), before);
  EXPECT_EQ(street.hits, "");
}

TEST(Steady, NoEdgeOfARoofHoldsAHighJump) {
  PlainStreet street(220);
  for (float distance = 30; distance < 50; ++distance) {
    street.StartRun();
    const float front = street.runner().z + distance;
    const Ref<Object> boat = street.Put("houseboat", 0, front);
    street.runner().isJumpingHigher = true;
    street.Swipe(SwipeDir::Up);
    street.RunFor(1);
    EXPECT_TRUE(street.game().isDead || street.runner().z > front + 50) << distance;
    Destroy(boat.get());
  }
}

/// The arcs of coins are parabolas, too.
TEST(Steady, AHighJumpRisesAsAThrowDoes) {
  PlainStreet street;
  street.runner().isJumpingHigher = true;
  street.Swipe(SwipeDir::Up);
  street.RunFor(0.316);  // half of the time to its top
  EXPECT_NEAR(street.y(), 30, 2);
}

TEST(Steady, ShoesThatRunOutDontEndARoll) {
  PlainStreet street;
  street.game().attachment().Add(SuperShoes::Instance());
  street.RunFor(0.5);
  street.Swipe(SwipeDir::Down);
  SuperShoes::Instance().Stop = StopFlag::STOP;
  street.RunFor(0.5);
  EXPECT_FALSE(SuperShoes::Instance().IsActive);
  EXPECT_TRUE(street.runner().isRolling);
}

TEST(Steady, TheRunnerGetsAsFarAndCollectsTheSameCoinsAtAnyFrameRate) {
  for (const double framesPerSecond : {15, 30, 60, 120}) {
    SCOPED_TRACE(framesPerSecond);
    PlainStreet street(110, framesPerSecond);
    const float start = street.runner().z;
    const double began = clock.gameTime;
    street.Put("ramp", 0, start + 50);
    for (const float at : {96.0f, 158.0f, 220.0f}) street.Put("wagon", 0, start + at);
    // Coins on the roofs, in the street after them, and one in the next lane, which the runner must miss.
    for (const glm::vec3 position : {glm::vec3(0, 25, 150), {0, 25, 200}, {0, 0, 400}, {0, 0, 410}, {20, 0, 420}}) {
      Object& coin = Copy(*Load<Template>("run/Coin")->root);
      coin.SetPosition(position + glm::vec3(0, 0, start));
      coin.Get<TrackObject>()->Activate();
    }
    street.RunFor(4.4);
    EXPECT_NEAR(street.runner().z - start, 110 * (clock.gameTime - began), 1) << "something slowed the runner down";
    EXPECT_EQ(GameStats::Instance().coins(), 4);
    EXPECT_EQ(street.hits, "");
  }
}

}  // namespace
}  // namespace play
