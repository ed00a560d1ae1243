/*
 * Plays the same list of approaches to obstacles at two speeds and three frame rates, and expects
 * the same contacts throughout. An approach names a thing, a move and how far the move has got
 * when they meet; Ahead turns that into a distance along the street. A test places the thing that
 * far in front of the runner, swipes, runs on and compares what PlainStreet has noted in `hits`.
 * Further tests use the same distances for bumps into a ramp with a wagon behind it, and for the
 * count of obstacles passed.
 */
#include <gtest/gtest.h>

#include <cmath>

#include "game/run/game_stats.h"
#include "game/track/powerups/helmet.h"
#include "tests/game/run/plain_street.h"

namespace play {
namespace {

/// How the runner approaches a thing in the middle lane.
struct Approach {
  const char* what;
  const char* thing;
  const char* hits;  // as in PlainStreet; empty: the runner runs on
  SwipeDir move = SwipeDir::None;
  float done = 0;        // how far the move has got there: a jump's height, a roll's distance, a lane change's progress
  bool falling = false;  // on the way down from that jump
  // 0 is left, 1 the middle and 2 right, while Put counts the lanes from -1 to 1. The thing stands
  // in the middle, so a runner from 0 or 2 swipes into its lane and one from 1 swipes out of it.
  int from = 1;          // lane
  float inside = 0;      // the runner hits the thing's side, this far past its front
  float y = 0;           // the height of the thing
};

constexpr auto Up = SwipeDir::Up, Down = SwipeDir::Down, Left = SwipeDir::Left, Right = SwipeDir::Right,
               None = SwipeDir::None;
// Many rows stand in pairs on both sides of a limit. A change of lane that is 0.8 done gets around
// the train, at 0.35 it clips the corner, and at 0.08 it is a crash.
constexpr Approach approaches[] = {
    {"head-on into a hurdle", "hurdle", "Center Middle, Barrier!"},
    {"over a hurdle", "hurdle", "", Up, 14},
    {"over a hurdle, on the way down", "hurdle", "", Up, 14, true},
    {"into a hurdle, jumping too late", "hurdle", "Center Lower", Up, 0.8f},
    {"onto the edge of a hurdle", "hurdle", "Center Lower", Up, 3, true},
    {"rolling into a hurdle", "hurdle", "Center Upper, Barrier!", Down, 10},
    {"head-on into a gate", "gate", "Center Upper, Barrier!"},
    {"under a gate", "gate", "", Down, 10},
    {"jumping into a gate", "gate", "Center Middle, Barrier!", Up, 12},
    {"under a bar", "bar", "", Down, 10},
    {"over a bar", "bar", "", Up, 18},
    {"head-on into a blocker", "blocker", "Center Middle, Barrier!"},
    {"rolling into a blocker", "blocker", "Center Middle, Barrier!", Down, 10},
    {"tripping over a flower bed", "flower_bed", "Center Lower"},
    {"over a flower bed", "flower_bed", "", Up, 12},
    {"through a bush", "bush", "Center Lower"},
    {"into a light signal", "light_signal", "Center Middle"},
    {"head-on into a train", "train", "Center Middle, Train!"},
    {"head-on into a moving train", "train_moving", "MovingTrain!"},
    {"head-on into a bus", "bus", "Center Middle, Bus!"},
    {"head-on into a moving bus", "bus_moving", "Center Middle, MovingBus!"},
    {"head-on into a moving car", "car_moving", "Center Middle, MovingCar!"},
    {"rolling into a flower bed", "flower_bed", "Center Middle, FlowerBed!", Down, 10},
    {"into a wall across the street", "dead_end", "Center Middle, HitB1Wall!"},
    {"into water", "water/gap_all", "FallIntoWater!", None, 0, false, 1, 0, 8},
    {"onto a car", "car", "", Up, 17, true},
    {"onto the edge of a car", "car", "Center Lower", Up, 6.5f, true},
    {"against the front of a car in the air", "car", "Center Middle, Car!", Up, 2},
    {"into the side of a train from the left", "train", "Left Middle", Right, 0.5f, false, 0, 40},
    {"into the side of a train from the right", "train", "Right Middle", Left, 0.5f, false, 2, 40},
    {"into the corner of a train", "train", "LeftCorner Middle", Right, 0.5f, false, 0},
    {"into the front of a train, nearly in its lane", "train", "Center Middle, Train!", Right, 0.9f, false, 0},
    {"into the corner of a moving train", "train_moving", "MovingTrain!", Right, 0.55f, false, 0},
    {"around a train at the last moment", "train", "", Right, 0.8f},
    {"around a train nearly too late", "train", "RightCorner Middle", Right, 0.35f},
    {"around a train too late", "train", "Center Middle, Train!", Right, 0.08f},
    {"along a train", "train", "", None, 0, false, 0},
    {"up a ramp", "ramp", ""},
};

/// How far in front of a thing the runner begins the move, measured from the middle of the body.
float Ahead(const Approach& approach, float speed, const Character& runner) {
  constexpr float body = 3.6f;
  switch (approach.move) {
    case Up: {
      // Speed at a height follows from v² = v0² - 2gh, so `done` must not exceed the top of the
      // jump, or the root is not a number. A height is passed twice, after (v0 - v) / g rising and
      // (v0 + v) / g falling. For height 0 this gives no time at all and the whole flight.
      const float takeOffSpeed = runner.CalculateJumpVerticalSpeed(),
                  speedThere = std::sqrt(takeOffSpeed * takeOffSpeed - 2 * runner.gravity * approach.done);
      return body + speed * (takeOffSpeed + (approach.falling ? speedThere : -speedThere)) / runner.gravity;
    }
    case Down: return body + approach.done;
    case None: return 60;
    // A change of lane counts as 30 units of street at any speed: half done, it begins 3.6 + 15 =
    // 18.6 before the front.
    default: return body + 30 * approach.done;
  }
}

class Contacts : public testing::TestWithParam<std::tuple<float, double>> {};

TEST_P(Contacts, AreTheSameAtEverySpeedAndFrameRate) {
  const auto [speed, framesPerSecond] = GetParam();
  PlainStreet street(speed, framesPerSecond);
  for (const Approach& approach : approaches) {
    SCOPED_TRACE(approach.what);
    street.StartRun();
    if (approach.from != 1) street.Swipe(approach.from == 0 ? Left : Right);
    street.RunFor(0.5);
    // With `inside` at 40 and a change half done, the front is at 18.6 - 40 = -21.4, already
    // behind the runner, who then meets the long side.
    const float front = street.runner().z + Ahead(approach, speed, street.runner()) - approach.inside;
    Object& thing = street.Put(approach.thing, 0, front, approach.y);
    street.Swipe(approach.move);
    street.RunTo(front + 120);
    EXPECT_EQ(street.hits, approach.hits);
    // The street serves the whole list, so a thing left standing could be hit in the next
    // approach.
    Destroy(&thing);
  }
}

TEST_P(Contacts, CountABumpIntoARampOrItsTrainOnce) {
  const auto [speed, framesPerSecond] = GetParam();
  PlainStreet street(speed, framesPerSecond);
  constexpr float rampLength = 46;
  // The points of contact go from 16 to 72 in steps of 4. Up to 44 they lie on the ramp, from 48
  // on the wagon, so the seam at 46 is passed too.
  for (float inside = 16; inside < rampLength + 30; inside += 4) {
    street.StartRun();
    street.Swipe(Left);
    street.RunFor(0.5);
    const float front = street.runner().z + 60;
    Object& ramp = street.Put("ramp", 0, front);
    Object& train = street.Put("wagon", 0, front + rampLength);
    street.RunTo(front + inside - Ahead({.move = Right, .done = 0.5f}, speed, street.runner()));
    street.Swipe(Right);
    street.RunFor(1);
    // A second bump would lengthen the text and match neither string.
    EXPECT_TRUE(street.hits == "Left Middle" || street.hits == "LeftCorner Middle") << inside << ": " << street.hits;
    EXPECT_NEAR(street.runner().object().position().x, -20, 0.1) << inside;
    Destroy(&ramp);
    Destroy(&train);
  }
}

TEST_P(Contacts, CountAnObstacleAsPassedOnlyWithoutACrash) {
  const auto [speed, framesPerSecond] = GetParam();
  PlainStreet street(speed, framesPerSecond);
  const GameStats& stats = GameStats::Instance();
  for (const Approach& approach : approaches) {
    const std::string_view thing = approach.thing, hits = approach.hits;
    if (thing != "hurdle" && thing != "gate" && thing != "bar") continue;
    for (const bool onBoard : {false, true}) {
      SCOPED_TRACE(Format("{0}{1}", {approach.what, onBoard ? ", on a board" : ""}));
      street.StartRun();
      if (onBoard) Helmet::Instance().StartFromPickup();
      street.RunFor(0.5);
      const float front = street.runner().z + Ahead(approach, speed, street.runner());
      Object& obstacle = street.Put(thing, 0, front);
      street.Swipe(approach.move);
      street.RunFor(1);
      obstacle.SetPosition({0, -1000, 0});  // a revive and a broken board clear the street
      street.RunFor(0.1);
      // Only a crash, which ends in "!", takes the credit away. A stumble such as "Center Lower"
      // still counts as passed, and a board changes nothing in this.
      EXPECT_EQ(stats.jumpBarrier() + stats.rollUnderBarrier(), hits.ends_with("!") ? 0 : 1) << street.hits;
      Destroy(&obstacle);
    }
  }
}

INSTANTIATE_TEST_SUITE_P(Run, Contacts,
                         testing::Combine(testing::Values(110.0f, 220.0f), testing::Values(30.0, 60.0, 120.0)));

}  // namespace
}  // namespace play
