/*
 * Drives the runner through lane changes, jumps, rolls, roofs and stumbles, and checks positions,
 * flags, statistics and the list of hits. Input comes either through street.Swipe, which reaches
 * the movement state at once, or through touches, which are read in the next frame. Many expected
 * values follow from the constant speed and the frame rate. Tests that need a slow frame call the
 * stage's own Frame with 0.1 s.
 */
#include <gtest/gtest.h>

#include "engine/core/clock.h"
#include "engine/device/touches.h"
#include "engine/draw/material.h"
#include "engine/physics/box_collider.h"
#include "engine/physics/character_controller.h"
#include "game/presentation/models/character_model.h"
#include "game/run/game_stats.h"
#include "game/run/states/running.h"
#include "game/track/powerups/helmet.h"
#include "tests/game/run/plain_street.h"

namespace play {
namespace {

constexpr auto Up = SwipeDir::Up, Down = SwipeDir::Down, Left = SwipeDir::Left, Right = SwipeDir::Right;

// The lanes lie at -20, 0 and 20.
float WorldX(const PlainStreet& street) { return street.runner().object().position().x; }

// ---- lanes

TEST(Lanes, AChangeCoversTheSameDistanceAtEverySpeed) {
  for (const float speed : {110.0f, 220.0f}) {
    PlainStreet street(speed, 120);
    const float from = street.runner().z;
    street.Swipe(Right);
    while (street.runner().trackIndex == 1) street.Frame();
    // The change is seen at the end of a frame, so the distance may be too long by what one frame
    // covers: 0.9 units at speed 110 and 1.8 at 220.
    EXPECT_NEAR(street.runner().z - from, 30, speed / 120 + 0.1f);
    street.Frame();
    EXPECT_NEAR(WorldX(street), 20, 0.01f);
  }
}

TEST(Lanes, AChangeStandsStillInNoFrame) {
  PlainStreet street;
  street.RunFor(0.2);
  touches->Down(1, {300, 300});
  street.Frame();
  touches->Move(1, {400, 300});
  // A change goes 20 units sideways while the runner covers 30 forwards. At speed 110 and 60
  // frames a second that takes 16.4 frames of 1.22 units each, so all twelve frames lie within it.
  for (int frame = 0; frame < 12; ++frame) {
    const float before = WorldX(street);
    street.Frame();
    EXPECT_NEAR(WorldX(street) - before, 20 / (30.0 / 110 * 60), 0.01) << frame;
  }
}

TEST(Lanes, AFingerIsAnsweredInTheSameFrame) {
  PlainStreet street;
  street.RunFor(0.2);
  touches->Down(1, {300, 300});
  street.Frame();
  touches->Move(1, {400, 300});
  street.Frame();
  // One frame's share of a change is 1.22 units, so more than 1 means that the change began in the
  // frame that read the finger.
  EXPECT_GT(WorldX(street), 1);
}

TEST(Lanes, ASecondSwipeToTheSameSideWaitsAndOneBackTurnsTheRunnerAtOnce) {
  PlainStreet street;
  street.Swipe(Left);
  street.RunFor(0.5);
  street.Swipe(Right);
  // The runner is on the left lane, so this swipe has to wait in the middle until the first change
  // is over. Each takes 30 / 110 = 0.27 s, and both fit into the 0.8 s.
  street.Swipe(Right);
  street.RunFor(0.8);
  EXPECT_EQ(street.runner().trackIndex, 2);
  EXPECT_EQ(GameStats::Instance().trackChanges, 3);

  street.Swipe(Left);
  // After 0.1 s a good third of the change is done. The swipe back has to turn the runner there
  // and not first finish the way to the middle.
  street.RunFor(0.1);
  const float reached = WorldX(street);
  street.Swipe(Right);
  street.RunFor(0.05);
  EXPECT_GT(WorldX(street), reached);
  street.RunFor(0.3);
  EXPECT_NEAR(WorldX(street), 20, 0.01f);
  EXPECT_EQ(street.hits, "");
}

TEST(Lanes, BeyondTheOuterLaneTheRunnerStumblesAndStays) {
  PlainStreet street;
  street.Swipe(Left);
  street.RunFor(0.5);
  street.Swipe(Left);
  street.RunFor(0.5);
  EXPECT_EQ(street.hits, "Left Middle");
  EXPECT_NEAR(WorldX(street), -20, 0.01f);
  street.Swipe(Right);
  street.RunFor(0.5);
  // One swipe leads back to the middle, so the swipe beyond the edge has left the index at 0 and
  // not lowered it to -1.
  EXPECT_EQ(street.runner().trackIndex, 1);
}

// ---- jumps and rolls

TEST(Jumps, AreTheSameAtEveryFrameRate) {
  // The times fit a constant pull of 200 units per second squared, as 2 * sqrt(2 * height / 200):
  // 0.894 s for 20 units and 1.265 s for 40.
  for (const double framesPerSecond : {15.0, 30.0, 60.0, 120.0})
    for (const auto& [high, height, seconds] : {std::tuple(false, 20.0, 0.894), {true, 40.0, 1.265}}) {
      SCOPED_TRACE(Format("{0} units at {1} frames a second", {height, framesPerSecond}));
      PlainStreet street(110, framesPerSecond);
      street.runner().isJumpingHigher = high;
      street.Swipe(Up);
      const double begin = clock.gameTime;
      float top = 0;
      do {
        street.Frame();
        top = std::max(top, street.y());
      } while (street.runner().isJumping);
      EXPECT_NEAR(top, height, 0.15);
      // Take-off and landing are each noticed only at a frame's end, hence the two frames of
      // tolerance.
      EXPECT_NEAR(clock.gameTime - begin, seconds, 2.1 / framesPerSecond);
    }
}

TEST(Jumps, CanBeAskedForShortlyAfterAnEdgeAndBeforeTheGround) {
  struct Ask {
    double after;  // seconds after the edge
    bool atOnce;
  };
  for (const Ask& ask : {Ask{0.08, true}, Ask{0.3, false}}) {
    SCOPED_TRACE(ask.after);
    PlainStreet street;
    street.runner().object().SetPosition({0, 25, street.runner().z + 10});
    street.Put("train", 0, street.runner().z - 20);
    while (street.runner().characterController()->Grounded() || street.y() > 24.99f) street.Frame();
    // The loop above ends in the first frame in which the runner has left the roof and sunk below
    // its 25 units, so `after` counts from the edge.
    street.RunFor(ask.after);
    const float height = street.y();
    street.Swipe(Up);
    street.RunFor(0.1);
    // Shortly after the edge the jump still starts in the air and lifts the runner. After 0.3 s it
    // is too late for that, so the runner goes on sinking and the wish is kept for the landing.
    EXPECT_EQ(street.y() > height, ask.atOnce);
    street.RunFor(0.35);
    EXPECT_TRUE(street.runner().isJumping);  // the late jump begins with the landing
    EXPECT_EQ(GameStats::Instance().jumps(), 1);
  }
}

TEST(Jumps, ThatWaitForTheGroundAreForgottenForARoll) {
  PlainStreet street;
  street.Swipe(Up);
  street.RunFor(0.6);
  street.Swipe(Up);
  // The jump lasts 0.894 s, so at 0.6 s the second swipe up can only be remembered. The roll has
  // to erase it, or a second jump would be counted after the landing.
  street.Swipe(Down);
  street.RunFor(0.5);
  EXPECT_EQ(GameStats::Instance().jumps(), 1);
  EXPECT_NEAR(street.y(), 0, 0.1f);
}

// Counts from its construction on, so it has to be made before the jump it observes.
struct Hangtimes : RefTarget {
  explicit Hangtimes(const PlainStreet& street) { street.runner().OnHangtime.Add(this, &Hangtimes::Count); }
  void Count() { ++count; }
  int count = 0;
};

TEST(Jumps, InSuperShoesRiseUpToTheirTop) {
  PlainStreet street;
  const Hangtimes hangtimes(street);
  street.runner().isJumpingHigher = true;
  street.Swipe(Up);
  // The top of 40 units comes at half of 1.265 s, about 0.63 s. Here the runner is still rising,
  // so no hangtime may have been reported; 0.2 s later the top is past.
  street.RunFor(0.55);
  ASSERT_GT(street.y(), 38);
  EXPECT_EQ(hangtimes.count, 0);
  street.Swipe(Up);  // has no effect
  street.RunFor(0.2);
  EXPECT_EQ(hangtimes.count, 1);
  street.RunFor(1);
  EXPECT_EQ(GameStats::Instance().jumps(), 1);
}

TEST(Jumps, OverACarCountAndLandingOnItDoesNot) {
  PlainStreet street(220);
  street.RunFor(0.1);
  street.Put("car", 0, street.runner().z + 60);
  street.Swipe(Up);
  street.RunFor(1.2);
  EXPECT_EQ(GameStats::Instance().jumpsOverCars(), 1);
  EXPECT_EQ(Running::Instance()->currentRunPosition, RunPositions::ground);

  PlainStreet other(110);
  // At speed 110 a jump of 0.894 s covers about 98 units, so a car that begins after 78 lies under
  // its end and the runner comes down on the roof.
  other.Put("car", 0, other.runner().z + 78);
  other.Swipe(Up);
  other.RunFor(0.85);
  EXPECT_EQ(Running::Instance()->currentRunPosition, RunPositions::car);
  other.RunFor(1);
  EXPECT_EQ(GameStats::Instance().jumpsOverCars(), 0);
}

TEST(Rolls, MakeTheRunnerSmallForTheirClipAndEndAJumpFast) {
  PlainStreet street;
  street.Swipe(Up);
  street.RunFor(0.45);
  ASSERT_GT(street.y(), 19);
  street.Swipe(Down);
  EXPECT_EQ(street.runner().characterController()->height, 4);
  // The swipe came near the top of the jump, from where the normal way down takes another 0.45 s.
  // Being on the ground after 0.25 s shows that the roll pulls the runner down faster.
  street.RunFor(0.25);
  EXPECT_LT(street.y(), 0.1f);
  EXPECT_TRUE(street.runner().isRolling);
  street.RunFor(0.5);
  EXPECT_FALSE(street.runner().isRolling);
  EXPECT_EQ(street.runner().characterController()->height, 14);
}

/// The longer a frame is, the more often a roll ends within it.
TEST(Rolls, CanFollowEachOtherInTheFrameInWhichOneEnds) {
  for (const double framesPerSecond : {15, 60}) {
    PlainStreet street(110, framesPerSecond);
    int frames = 0;
    // The first roll only measures how many frames one lasts. The second is then run for one frame
    // less, so the swipe below is read in the very frame in which it ends, and a third roll has to
    // follow.
    for (street.Swipe(Down); street.runner().isRolling; ++frames) street.Frame();
    street.Swipe(Down);
    while (--frames > 0) street.Frame();
    touches->Down(1, {300, 700});
    touches->Move(1, {300, 300});
    street.Frame();
    EXPECT_TRUE(street.runner().isRolling) << framesPerSecond;
    EXPECT_EQ(GameStats::Instance().rolls(), 3) << framesPerSecond;
  }
}

TEST(Roofs, TheRunnerRunsUpARampAndAlongATrain) {
  PlainStreet street;
  const float z = street.runner().z;
  street.Put("ramp", 0, z + 50);
  // The first wagon begins where the ramp ends, 46 units after its front. The others follow at 62
  // units each, with gaps that the runner has to cross without falling.
  for (const float at : {96.0f, 158.0f, 220.0f}) street.Put("wagon", 0, z + at);
  street.RunTo(z + 130);
  EXPECT_NEAR(street.y(), 25, 0.1f);
  street.RunTo(z + 270);
  EXPECT_NEAR(street.y(), 25, 0.1f);  // over the gaps, too
  EXPECT_FALSE(street.runner().isFalling);
  street.RunFor(1);
  EXPECT_NEAR(street.y(), 0, 0.1f);
  EXPECT_EQ(street.hits, "");
}

/// The slow frame leads from the ramp onto the roof in one step.
TEST(Roofs, ASlowFrameOnTheWayUpDoesNotStopTheRunner) {
  const struct {
    const char *ramp, *roof;
    // The distance from the front of the ramp to the front of the roof behind it.
    float length;
  } routes[] = {{"ramp", "wagon", 46}, {"bus_ramp", "bus", 38}, {"bus_ramp", "houseboat", 38}};
  for (const float speed : {110.0f, 150.0f, 190.0f, 220.0f}) {
    PlainStreet street(speed);
    for (const auto& route : routes)
      for (float remaining = 2; remaining < route.length; remaining += 3) {
        street.StartRun();
        const float front = street.runner().z + 60;
        const Ref<Object> ramp = street.Put(route.ramp, 0, front),
                          roof = street.Put(route.roof, 0, front + route.length);
        street.RunTo(front + route.length - remaining);
        // Names the base class because PlainStreet::Frame hides this one and takes no duration. At
        // speed 110 such a frame covers 11 units, at 220 it covers 22.
        street.Stage::Frame(0.1);
        street.RunFor(0.1);
        EXPECT_EQ(street.hits, "") << route.ramp << " and " << route.roof << " at " << speed << ", " << remaining
                                   << " before";
        // The objects outlive StartRun, so they have to go before the next round puts new ones on
        // the same street.
        Destroy(ramp.get());
        Destroy(roof.get());
      }
  }
}

TEST(Roofs, ASlowFrameDoesNotStopTheRunnerInALandingOnOne) {
  for (const float speed : {110.0f, 165.0f, 220.0f}) {
    PlainStreet street(speed);
    const double inTheAir = street.runner().JumpLength(speed, 20) / speed;
    // Moves the slow frame in steps of 0.02 s through the whole jump and 0.2 s beyond it. The car
    // begins at 70 percent of the jump's length, so it lies under the way down.
    for (double moment = 0; moment < inTheAir + 0.2; moment += 0.02) {
      street.StartRun();
      const float front = street.runner().z + speed * static_cast<float>(inTheAir) * 0.7f;
      const Ref<Object> car = street.Put("car", 0, front);
      street.Swipe(SwipeDir::Up);
      street.RunFor(moment);
      street.Stage::Frame(0.1);
      street.RunTo(front + 60);
      EXPECT_EQ(street.hits, "") << "at " << speed << ", " << moment << " s after the jump began";
      Destroy(car.get());
    }
  }
}

/// A train next to the ramp has to stop the runner, however long the frame is.
TEST(Roofs, ASlowFrameLeadsThroughNoTrainBesideARamp) {
  PlainStreet street(220);
  // The slow frame covers 22 units. Begun 4 units before the front, it would put the runner 18
  // units inside the train if nothing were checked along the way.
  for (float remaining = 4; remaining < 26; remaining += 3) {
    street.StartRun();
    const float front = street.runner().z + 60;
    const Ref<Object> ramp = street.Put("ramp", 1, front), train = street.Put("wagon", 0, front);
    street.RunTo(front - remaining);
    street.Stage::Frame(0.1);
    street.RunFor(0.1);
    EXPECT_EQ(street.hits, "Center Middle, Train!") << remaining << " before";
    Destroy(ramp.get());
    Destroy(train.get());
  }
}

TEST(Runs, BeginWithTheShadowOnTheStreet) {
  PlainStreet street;
  street.game().StartNewRun(false, false);
  // Covers three seconds from the start, frame by frame. A value of 0 or less would put the shadow
  // at or under the surface of the street, which is at 0.
  for (int frame = 0; frame < 180; ++frame, street.Frame())
    ASSERT_GT(globalShaderValues->Vector(ShaderValueId("_LightDir")).w, 0) << frame;
}

TEST(Roofs, TheShadowStaysOnThemDuringAJump) {
  PlainStreet street;
  const float z = street.runner().z;
  street.Put("ramp", 0, z + 50);
  for (const float at : {96.0f, 158.0f, 220.0f}) street.Put("wagon", 0, z + at);
  street.RunTo(z + 120);
  street.runner().Jump();
  street.RunTo(z + 160);
  ASSERT_GT(street.y(), 40);
  // The w of _LightDir follows the height of the ground under the runner. It stays about 1 above
  // the roof's 25 although the runner is higher than 40.
  EXPECT_NEAR(globalShaderValues->Vector(ShaderValueId("_LightDir")).w, 26, 0.1f);
}

TEST(Halls, TheShadowLiesOnTheirGroundDuringAJump) {
  PlainStreet street;
  // The ground's surface is level with its object, so it now lies at -40. The hall's trigger, 46
  // high around -17, reaches from there up to 6 and encloses the whole jump.
  FindObject("ground")->SetPosition({0, -40, 0});
  Object& hall = MakeObject("hall");
  hall.tag = "Lomtra";
  hall.SetPosition({0, -17, street.runner().z});
  hall.Add<BoxCollider>([](BoxCollider& box) {
    box.SetSize({100, 46, 800});
    box.trigger = true;
  });
  street.RunFor(1);
  street.runner().Jump();
  // Sixty frames are a second, longer than the jump's 0.894 s, so take-off and landing are checked
  // too.
  for (int frame = 0; frame < 60; ++frame, street.Frame())
    ASSERT_NEAR(globalShaderValues->Vector(ShaderValueId("_LightDir")).w, -38.5f, 0.6f)
        << frame << ", at " << street.y();
}

/// Neither a fall nor a flight counts as a slope.
TEST(Boards, TiltOnRampsOnly) {
  PlainStreet street;
  Helmet::Instance().StartFromStock();
  street.RunFor(0.5);
  // The z part of the model's upward direction: 0 when it is level, negative when it leans back as
  // on a way up. A value of -0.4 is a lean of about 24 degrees.
  const auto tilt = [&] { return (street.runner().characterModel->object().localRotation() * glm::vec3(0, 1, 0)).z; };
  const auto staysLevel = [&](double seconds) {
    for (const double end = clock.gameTime + seconds; clock.gameTime < end; street.Frame())
      ASSERT_NEAR(tilt(), 0, 0.001f) << "at a height of " << street.y();
  };
  street.Swipe(Up);
  staysLevel(1);
  street.game().StartSpringJump(false);
  staysLevel(10);
  // Without this the level flight would prove nothing, as the helmet could have run out on the
  // way.
  ASSERT_TRUE(Helmet::Instance().IsActive);
  street.Put("ramp", 0, street.runner().z + 20);
  street.RunTo(street.runner().z + 55);
  EXPECT_LT(tilt(), -0.4f);
}

// ---- stumbles

TEST(Stumbles, ASecondOneEndsTheRunUnlessTheFirstIsOver) {
  for (const bool inTime : {true, false}) {
    SCOPED_TRACE(inTime);
    PlainStreet street;
    street.Put("bush", 0, street.runner().z + 20);
    // At speed 110 the bushes are 380 units or 3.5 s apart in the first case, and 620 units or 5.6
    // s in the second. A stumble lasts about 5 s, so only the first pair falls into one.
    street.Put("bush", 0, street.runner().z + (inTime ? 400 : 640));
    street.RunFor(7);
    EXPECT_EQ(street.game().isDead, inTime);
  }
}

/// The end of the first stumble must not end the second.
TEST(Stumbles, EachLastsItsWholeTime) {
  PlainStreet street;
  street.runner().HandleStumble(StumbleType::Normal, StumbleHorizontalHit::Center, StumbleVerticalHit::Lower, "");
  street.RunFor(3);
  street.runner().StopStumble();
  street.runner().HandleStumble(StumbleType::Normal, StumbleHorizontalHit::Center, StumbleVerticalHit::Lower, "");
  // The first stumble would have ended about 5 s after it began, which is 2 s into the second. If
  // its end were still pending, it would clear the flag long before this check.
  street.RunFor(4.8);
  EXPECT_TRUE(street.runner().isStumbling);
  street.RunFor(0.4);
  EXPECT_FALSE(street.runner().isStumbling);
}

}  // namespace
}  // namespace play
