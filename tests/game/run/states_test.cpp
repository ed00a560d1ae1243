/*
 * Drives the runner's movement states through simulated frames and checks how they begin, replace
 * each other, pause and end. States puts a runner on an empty street, counts the start and stop
 * events of the states and offers one method to begin each of them. The table of modes lets the
 * general tests go through all those methods, and ExpectNothingLeft is the common check once the
 * runner is back on foot. Further tests take one state at a time, and Journey repeats the setup
 * with loaded cities for flights, portals and snow.
 */
#include <gtest/gtest.h>

#include <functional>
#include <set>

#include "engine/content/scenes.h"
#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/device/application.h"
#include "engine/draw/mesh_renderer.h"
#include "engine/draw/particles.h"
#include "engine/draw/renderer.h"
#include "engine/physics/box_collider.h"
#include "engine/physics/capsule_collider.h"
#include "engine/physics/character_controller.h"
#include "game/presentation/audio/audio_player.h"
#include "game/presentation/models/character_model.h"
#include "game/run/camera/character_camera.h"
#include "game/run/game_stats.h"
#include "game/run/runner/boss.h"
#include "game/run/states/air_pickups.h"
#include "game/run/states/bound_jump.h"
#include "game/run/states/flypack.h"
#include "game/run/states/mine_bound_jump.h"
#include "game/run/states/mine_car.h"
#include "game/run/states/running.h"
#include "game/run/states/speed_up.h"
#include "game/run/states/spring_jump.h"
#include "game/run/states/wall_walking.h"
#include "game/track/coins/coin.h"
#include "game/track/laying/track_controller.h"
#include "game/track/pickups/pickups.h"
#include "tests/game/run/plain_street.h"
#include "tests/support/allocations.h"

namespace play {
namespace {

// The sound is looked up by this name, both while a flight should be heard and after it should
// have ended.
constexpr const char* flightLoop = "vesko_Hr_flyPack_mainLOOP";

/// An empty street on which every movement state can begin. Without a city, a flight lands right after its climb.
class States : public PlainStreet {
 public:
  // The handlers are added before the first 0.2 s are run, so the counts cover whatever begins or
  // ends from then on. The flight and the wall have handlers of their own because their events
  // pass an argument.
  explicit States(float speed = 110, double framesPerSecond = 60) : PlainStreet(speed, framesPerSecond) {
    Flypack::Instance()->OnStart.Add(this, &States::FlightBegan);
    WallWalking::Instance()->OnStartWall.Add(this, &States::WallBegan);
    WallWalking::Instance()->OnLeaveWall.Add(this, &States::WallEnded);
    for (Event<>* start : {&SpringJump::Instance()->OnStart, &BoundJump::Instance()->OnStart,
                           &MineBoundJump::Instance()->OnMineBoundStart, &SpeedUp::Instance()->OnStart,
                           &MineCar::Instance()->OnMineCarStart})
      start->Add(this, &States::Began);
    for (Event<>* stop : {&Flypack::Instance()->OnStop, &SpringJump::Instance()->OnStop, &BoundJump::Instance()->OnStop,
                          &MineBoundJump::Instance()->OnMineBoundStop, &SpeedUp::Instance()->OnStop,
                          &MineCar::Instance()->OnMineCarStop})
      stop->Add(this, &States::Ended);
    SpringJump::Instance()->OnHangtime.Add(this, &States::Hangs);
    RunFor(0.2);
  }

  void Fly() { game().StartFlypack(); }
  void Bounce() { game().StartSpringJump(false); }
  void Launch() { game().StartBoundJump(80, 400, 400, {0, 0, 0}); }
  void RailJump() { game().StartMineBoundJump(60, 300, 250, {0, 0, 0}, true, 200, nullptr); }
  void Dash() { game().StartSpeedUp(); }
  void Ride() { game().ChangeState(MineCar::Instance()); }
  void Wall() {
    // The wall is described before the state changes, so that the state finds its side, height and
    // end when it begins. The runner hangs at a height of 14, and at a speed of 110 the 200 units
    // last about 1.8 s.
    WallWalking::Instance()->SetData(SwipeDir::Left, 14, runner().z + 200);
    game().ChangeState(WallWalking::Instance());
  }

  void Jump() { Swipe(SwipeDir::Up); }
  void JumpHigh() {
    // The flag is set before the swipe, so it already holds when the jump begins.
    runner().isJumpingHigher = true;
    Jump();
  }
  void Roll() { Swipe(SwipeDir::Down); }
  void ChangeLane() { Swipe(SwipeDir::Left); }
  void Stumble() {
    runner().HandleStumble(StumbleType::Normal, StumbleHorizontalHit::Center, StumbleVerticalHit::Lower, "");
  }

  bool IsOnFoot() const { return game().characterState() == Running::Instance(); }
  // Returns at once if the runner is already on foot. After 12 s of game time it records a failure
  // and gives up, but the assertion leaves only this method: the calling test goes on.
  void RunUntilOnFoot() {
    for (const double latest = clock.gameTime + 12; !IsOnFoot(); Frame()) ASSERT_LT(clock.gameTime, latest);
  }
  // Compares the end of a state with plain running: collisions on, runner on the ground in the
  // middle of the lane, normal speed and camera, no model, sound or flight left over. It compares
  // ends with starts instead of a fixed number, so it can be called again and again on one street.
  // The camera and the runner need time to settle, so callers run on for a while first.
  void ExpectNothingLeft() {
    const CharacterModel& figure = *runner().characterModel;
    EXPECT_EQ(ends, starts);
    EXPECT_TRUE(runner().characterController()->collides && runner().characterCollider->enabled());
    EXPECT_TRUE(runner().IsGrounded());
    EXPECT_NEAR(y(), 0, 0.2);
    EXPECT_NEAR(runner().object().position().x, runner().GetTrackX(), 0.01);
    EXPECT_EQ(game().currentSpeed(), game().currentLevelSpeed);
    EXPECT_EQ(CharacterCamera::Instance()->mode(), CameraFollowMode::Normal);
    EXPECT_NEAR(CharacterCamera::Instance()->object().position().y, 36, 1.5);
    EXPECT_FALSE(figure.meshFlypack[0]->enabled() || figure.meshPogoStick->enabled() ||
                 figure.mineCar->ActiveInScene());
    EXPECT_FALSE(AudioPlayer::Instance().IsPlaying(flightLoop) || AudioPlayer::Instance().IsPlaying("mine_loop"));
    for (const auto& each : GameStats::Instance().GetActivePowerups()) EXPECT_NE(each->type, PropType::flypack);
    EXPECT_EQ(hits, "");
  }
  // Counts only coins that can still be picked up. A flight is at a height of 95, well above the
  // limit of 50.
  static int CoinsInTheAir() {  // higher than the coins over roofs
    return static_cast<int>(std::ranges::count_if(
        FindAll<Coin>(), [](const Coin* coin) { return coin->canPickup() && coin->object().position().y > 50; }));
  }

  // While a state is active, starts is ahead of ends; the two are equal again once each state
  // begun has also been left.
  int starts = 0, ends = 0, hangtimes = 0;

 private:
  void Began() { ++starts; }
  void Ended() { ++ends; }
  void FlightBegan(bool) { ++starts; }
  void WallBegan(SwipeDir) { ++starts; }
  void WallEnded(SwipeDir) { ++ends; }
  void Hangs() { ++hangtimes; }
};

// The method is called on a street as (street.*mode.begin)(), which lets one loop begin any state.
struct Mode {
  const char* name;
  void (States::*begin)();
};
// A state added here is taken up by all the general tests below. A ride doesn't end by itself on a
// street without a mine, so the tests that wait for the end have to skip it or end it themselves.
constexpr Mode modes[] = {{"flight", &States::Fly},         {"bounce", &States::Bounce}, {"launch", &States::Launch},
                          {"rail jump", &States::RailJump}, {"dash", &States::Dash},     {"wall", &States::Wall},
                          {"ride", &States::Ride}};

// Goes through 7 x 7 x 2 = 98 cases, including a state broken off by itself. They share one street
// on purpose: whatever a case leaves behind is carried into the next.
TEST(MovementStates, EachCanBeBrokenOffByEveryOther) {
  States street(220, 30);
  for (const Mode& first : modes)
    for (const Mode& second : modes)
      for (const double after : {0.0, 0.5}) {
        SCOPED_TRACE(Format("{0}, after {1} s {2}", {first.name, after, second.name}));
        (street.*first.begin)();
        street.RunFor(after);
        (street.*second.begin)();
        street.RunFor(0.3);
        // Nothing else would end the ride here, and RunUntilOnFoot would run into its time limit.
        if (street.game().characterState() == MineCar::Instance()) street.game().ChangeState(Running::Instance());
        // Needed even if the current state is another one: after a ride broken off by a rail jump,
        // the check above doesn't apply, yet the ride may still be waiting to continue.
        MineCar::Instance()->EndMineCar(true);
        street.RunUntilOnFoot();
        street.RunFor(2.2);
        street.ExpectNothingLeft();
        // The street is shared, so one failure would bring on many more that say nothing new.
        if (testing::Test::HasFailure()) return;
      }
}

TEST(MovementStates, TheRunnerDoesNotStopForAFrameWhenOneEnds) {
  States street;
  for (const Mode& mode : modes) {
    if (mode.begin == &States::Ride) continue;  // it ends only with the mine
    (street.*mode.begin)();
    street.Frame();
    // Only frames on foot are counted, so the loop covers the whole state, the change to running
    // and five frames after it.
    for (int framesOnFoot = 0; framesOnFoot < 5; framesOnFoot += street.IsOnFoot()) {
      const float before = street.runner().z;
      street.Frame();
      // At a speed of 110 and 60 frames per second a runner covers about 1.8 units in a frame; a
      // frame without movement would stay at 0.
      EXPECT_GT(street.runner().z - before, 1) << mode.name;
    }
    street.RunFor(2.2);
  }
}

TEST(MovementStates, EachCanBeLeftFromThePauseAndTheNextRunIsClean) {
  States street;
  application->Launched();
  for (const Mode& mode : modes) {
    SCOPED_TRACE(mode.name);
    (street.*mode.begin)();
    street.RunFor(0.5);
    const auto loops = [] {
      return AudioPlayer::Instance().IsPlaying(flightLoop) || AudioPlayer::Instance().IsPlaying("mine_loop");
    };
    // Only the flight and the ride have a loop; for the other modes both sounds must be silent
    // throughout.
    const bool hasLoop = mode.begin == &States::Fly || mode.begin == &States::Ride;
    for (const bool focus : {false, true}) {
      application->SetFocus(focus);
      street.Frame();
      EXPECT_EQ(loops(), hasLoop && focus);
    }
    const glm::vec3 position = street.runner().object().position();
    // Ends with a pause, so that the menu is opened from a paused game below. No frame passes
    // while the pause is lifted in between.
    for (const bool paused : {true, false, true}) {
      street.game().TriggerPause(paused);
      EXPECT_EQ(loops(), hasLoop && !paused);
    }
    street.Frames(5);
    // Five frames of running would carry the runner about 9 units at a speed of 110, so a distance
    // below 2 shows that the pause holds.
    EXPECT_NEAR(glm::distance(street.runner().object().position(), position), 0, 2);

    const int jumps = GameStats::Instance().jumps();
    // The menu is opened while the game is still paused, and the pause is lifted only afterwards.
    // Leaving must end the state, take its coins away and not be counted as a jump.
    street.game().StartTopMenu();
    street.game().TriggerPause(false);
    street.RunFor(0.1);
    EXPECT_EQ(street.ends, street.starts);
    EXPECT_EQ(GameStats::Instance().jumps(), jumps);
    EXPECT_EQ(States::CoinsInTheAir(), 0);
    street.StartRun();
    street.RunFor(0.5);
    street.ExpectNothingLeft();
  }
}

/// Where the runner, the camera and the chaser are in each frame after a pause.
std::string PathThrough(const Mode& mode, int pausedFrames) {
  // A new street for each call gives both paths the same beginning, so that only the length of the
  // pause differs.
  States street;
  (street.*mode.begin)();
  street.RunFor(0.2);
  street.game().TriggerPause(true);
  street.Frames(pausedFrames);
  street.game().TriggerPause(false);
  std::string path;
  // Only frames after the pause are recorded: 90 of them, or 1.5 s.
  for (int frame = 0; frame < 90; ++frame) {
    street.Frame();
    for (const Component* each : std::initializer_list<const Component*>{
             Character::Instance(), CharacterCamera::Instance(), Boss::Instance()}) {
      const glm::vec3 position = each->object().position();
      // One decimal is kept, which lets the paths be compared as text without tiny rounding
      // differences showing up in most cases.
      path += Format("{0:F1} {1:F1} {2:F1}, ", {position.x, position.y, position.z});
    }
  }
  return path;
}

TEST(MovementStates, APauseChangesNothing) {
  std::vector<Mode> all(std::begin(modes), std::end(modes));
  // These moves are made on foot and have no start and stop events counted here, so they join the
  // list only for this test.
  all.insert(all.end(), {{"jump", &States::Jump},
                         {"high jump", &States::JumpHigh},
                         {"roll", &States::Roll},
                         {"change of lane", &States::ChangeLane},
                         {"stumble", &States::Stumble}});
  // Compares a pause of 600 frames, ten seconds, with one of a single frame. A timer that ran on
  // during the pause would have moved on or run out in the first case and would change the path.
  for (const Mode& mode : all) EXPECT_EQ(PathThrough(mode, 600), PathThrough(mode, 1)) << mode.name;
}

TEST(MovementStates, ThoseThatCarryTheRunnerPassThroughThings) {
  for (const Mode& mode : modes) {
    if (mode.begin == &States::Ride) continue;
    SCOPED_TRACE(mode.name);
    States street;
    // The things lie so close that the runner reaches them within about 0.1 s, 8 and 12 units at a
    // speed of 110, when the state has only just begun.
    street.Put("blocker", 0, street.runner().z + 8);
    street.Put("bush", 0, street.runner().z + 12);
    (street.*mode.begin)();
    street.RunUntilOnFoot();
    EXPECT_EQ(street.hits, "");
  }
}

TEST(MovementStates, AskForNoMemory) {
  States street;
  // The first round only warms up: whatever is created once and then reused is created there. The
  // second round counts.
  for (const bool counts : {false, true})
    for (const Mode& mode : modes) {
      (street.*mode.begin)();
      street.RunFor(0.1);
      // Taken 0.1 s after the beginning, so a state may ask for memory when it starts but not in
      // the 0.7 s that follow.
      const std::size_t before = Allocations();
      street.RunFor(0.7);
      EXPECT_TRUE(!counts || Allocations() == before) << mode.name;
      street.game().ChangeState(Running::Instance());
      MineCar::Instance()->EndMineCar(true);
      // Lets coins, effects and speed from this mode fade out before the next one is measured.
      street.RunFor(8);
    }
}

// ---- each state on its own

TEST(MovementStates, ALaunchPadThrowsTheRunnerAlongItsArcAtAnyFrameRate) {
  for (const double framesPerSecond : {15, 60}) {
    States street(220, framesPerSecond);
    const float start = street.runner().z;
    street.game().StartBoundJump(95, 800, 800, {0, 0, 0});
    street.RunTo(start + 400);
    // The arc starts 1 above the ground and rises by 95, so halfway along its 800 units the runner
    // is at 96.
    EXPECT_NEAR(street.y(), 96, 0.5);
    // Unlike a rail jump, a launch can be steered: the swipe in the air brings the runner to the
    // left lane, index 0.
    street.Swipe(SwipeDir::Left);
    street.RunUntilOnFoot();
    // At 15 frames per second and a speed of 220 a single frame covers 14.7 units, so the landing
    // can't be pinned down more closely.
    EXPECT_NEAR(street.runner().z, start + 800, 15);
    EXPECT_NEAR(street.y(), 1, 0.1);
    EXPECT_EQ(street.runner().verticalSpeed, -21);
    EXPECT_EQ(street.runner().trackIndex, 0);
  }
}

TEST(MovementStates, ARailJumpEndsAtItsLandingPointAndCannotBeSteered) {
  States street;
  Object& landing = MakeObject("landing");
  landing.SetPosition({0, 0, street.runner().z + 100});
  street.game().StartMineBoundJump(60, 300, 250, {0, 0, 0}, true, 200, &landing);
  const double began = clock.gameTime;
  street.RunFor(0.1);
  street.Swipe(SwipeDir::Left);
  street.RunUntilOnFoot();
  // The landing point is 100 ahead and the jump was given a speed of 200, which makes 100 / 200 =
  // 0.5 s. At the 110 of the street it would take 0.9 s.
  EXPECT_NEAR(clock.gameTime - began, 0.5, 0.04);
  EXPECT_EQ(street.runner().trackIndexTarget, 1);
}

TEST(MovementStates, ABounceKeepsItsCoinsFromTheCleanUpOfTheOneBefore) {
  States street;
  const float start = street.runner().z;
  street.Bounce();
  street.RunTo(start + 500);
  EXPECT_EQ(street.hangtimes, 1);
  // The flight breaks off the first bounce, so the coins of that one are still to be cleaned up
  // when the second bounce begins 0.1 s later.
  street.Fly();
  street.RunFor(0.1);
  street.Bounce();
  const float second = street.runner().z;
  street.RunTo(start + 1000);
  EXPECT_EQ(street.hangtimes, 2);
  EXPECT_GT(States::CoinsInTheAir(), 10);

  // Swiping down breaks off the bounce and turns into a roll. The coins of the second bounce must
  // then disappear too, once the runner has passed them.
  street.Swipe(SwipeDir::Down);
  EXPECT_TRUE(street.IsOnFoot() && street.runner().isRolling);
  street.RunTo(second + 910);
  EXPECT_EQ(States::CoinsInTheAir(), 0);
  EXPECT_GT(GameStats::Instance().coinsWithSpringJump(), 10);
}

/// The runner jumps before the landing has been reported.
TEST(MovementStates, TheCameraStaysDownWhenTheRunnerJumpsInTheFrameOfTheLanding) {
  States street(170, 15);
  street.Fly();
  street.RunUntilOnFoot();
  // Goes on until the controller touches the ground, which is earlier than the state of the runner
  // shows it. At least one frame is run first.
  do street.Frame();
  while (!street.runner().characterController()->Grounded());
  street.Jump();
  for (int frame = 0; frame < 5; ++frame) {
    street.Frame();
    // The camera must stay at its running height although the runner is already more than 10 up at
    // the end of the five frames.
    EXPECT_NEAR(CharacterCamera::Instance()->object().position().y, 36, 2);
  }
  EXPECT_GT(street.y(), 10);
}

TEST(MovementStates, ABounceEndsInItsBoxAtEverySpeed) {
  for (const float speed : {110.0f, 250.0f}) {
    States street(speed);
    street.game().StartSpringJump(true);
    street.RunFor(0.5);
    const float x = FindOne<AirPickups>()->object().position().x;
    // The box may hang over any lane. At x = 0 the runner is already below it and must not swipe.
    if (x != 0) street.Swipe(x < 0 ? SwipeDir::Left : SwipeDir::Right);
    street.RunUntilOnFoot();
    street.RunFor(0.5);
    // One active powerup after the landing means that the runner came down through the box.
    EXPECT_EQ(GameStats::Instance().GetActivePowerups().size(), 1) << speed;
  }
}

TEST(MovementStates, AWallCanBeLeftInEveryWay) {
  struct Case {
    SwipeDir swipe;
    bool leaves;
    int lane;
    float height;  // a quarter of a second later
  };
  // Swiping towards the wall, or not at all, keeps the runner on it. The lane is compared after
  // another 2.75 s, when the wall has ended in those two cases as well.
  for (const Case& each : {Case{SwipeDir::None, false, 1, 14},
                           {SwipeDir::Left, false, 1, 14},
                           {SwipeDir::Right, true, 2, 28},
                           {SwipeDir::Up, true, 1, 28},
                           {SwipeDir::Down, true, 1, 0}}) {
    SCOPED_TRACE(static_cast<int>(each.swipe));
    States street;
    street.Swipe(SwipeDir::Up);  // the jump onto the wall doesn't use up the jump off it
    street.Wall();
    street.RunFor(0.4);
    EXPECT_NEAR(street.runner().object().position().x, -7.2, 0.01);
    street.Swipe(each.swipe);
    EXPECT_EQ(street.IsOnFoot(), each.leaves);
    street.RunFor(0.25);
    EXPECT_NEAR(street.y(), each.height, 1);
    street.RunFor(2.5);
    EXPECT_EQ(street.runner().trackIndex, each.lane);
    street.ExpectNothingLeft();
  }
}

TEST(MovementStates, ADashIsFasterAndOnlyChangesLanes) {
  States street(150);
  street.Dash();
  street.Frame();
  const float start = street.runner().z;
  // All three come in the same frame; only the change of lane may have an effect.
  for (const SwipeDir swipe : {SwipeDir::Up, SwipeDir::Down, SwipeDir::Right}) street.Swipe(swipe);
  street.RunFor(0.5);
  // Half a second covers half the speed, so this expects maxSpeed on top of the 150 of the street.
  EXPECT_NEAR(street.runner().z - start, (150 + SpeedUp::Instance()->maxSpeed) / 2, 1);
  EXPECT_EQ(street.runner().trackIndex, 2);
  EXPECT_FALSE(street.runner().isJumping || street.runner().isRolling);
}

TEST(MovementStates, ADashBringsAJumpingRunnerDownGradually) {
  States street;
  street.Jump();
  street.RunFor(0.2);
  ASSERT_GT(street.y(), 10);
  street.Dash();
  const Object& camera = CharacterCamera::Instance()->object();
  for (int frame = 0; frame < 20; ++frame) {
    const float runnerY = street.y(), cameraY = camera.position().y;
    street.Frame();
    // From a height above 10, steps of at most 3 spread the descent over four frames or more; a
    // jump straight to the ground would fail here.
    EXPECT_NEAR(street.y(), runnerY, 3) << frame;
    EXPECT_NEAR(camera.position().y, cameraY, 2) << frame;
  }
  EXPECT_EQ(street.y(), 0);
}

TEST(MovementStates, ARideTakesSwipesOnceTheRunnerSitsSpeedsUpOnADescentAndContinuesAfterARevive) {
  States street(150);
  MineCar& car = *MineCar::Instance();
  street.Ride();
  street.RunFor(0.2);
  street.Swipe(SwipeDir::Left);
  EXPECT_EQ(street.runner().trackIndexTarget, 1);
  // Dividing by 0.8 waits a quarter longer than intoCarAllTime, until the runner sits and swipes
  // count.
  street.RunFor(car.intoCarAllTime / 0.8);
  street.Swipe(SwipeDir::Left);
  EXPECT_EQ(street.runner().trackIndexTarget, 0);

  car.StartDownstair(600, 0);
  street.RunFor(1);
  // The descent raises the speed by half: 150 x 1.5 = 225.
  EXPECT_NEAR(street.game().currentSpeed(), 225, 2);
  car.EndDownstair();

  // Put counts lanes from the middle, so -1 is the left one, where trackIndex is 0 and the runner
  // now rides.
  Object& blocker = street.Put("blocker", -1, street.runner().z + 60);
  street.RunFor(0.6);
  ASSERT_TRUE(street.game().isDead);
  EXPECT_FALSE(AudioPlayer::Instance().IsPlaying("mine_loop"));
  // The blocker goes before the revive, so that the ride has a free lane to continue on.
  Destroy(&blocker);
  street.game().Revive1();
  street.Frame();
  EXPECT_EQ(street.game().characterState(), &car);
  EXPECT_NEAR(street.runner().characterModel->mineCar->localPosition().z, 0, 0.01) << "The runner stays in the car.";
  street.Swipe(SwipeDir::Right);
  EXPECT_EQ(street.runner().trackIndexTarget, 1);
  // The revive resumes the same ride and must not report a second start.
  EXPECT_EQ(street.starts, 1);
}

/// The car slides in from behind, and its front wall passes under the feet.
TEST(MovementStates, TheRunnerLeapsOverTheRimOfTheMineCar) {
  constexpr float rim = 9.4f, frontWall = 8;  // of the model: a height, and a distance from the middle
  States street;
  street.Ride();
  const Object& car = *street.runner().characterModel->mineCar;
  int passes = 0;
  // The car begins behind the runner, at a negative local z, and the loop ends when it has arrived
  // at 0.
  for (street.Frame(); car.localPosition().z < 0; street.Frame())
    for (const char* foot : {"root/hips/thigh.L/shin.L/foot.L", "root/hips/thigh.R/shin.R/foot.R"}) {
      const glm::vec3 ankle = car.ToLocal(car.parent()->Child(foot)->position());
      // An ankle matters only while it is within 1 unit of the front wall. The count of passes
      // makes sure that this happened at all.
      if (std::abs(ankle.z - frontWall) > 1) continue;
      ++passes;
      EXPECT_GT(ankle.y, rim) << foot;
    }
  EXPECT_GT(passes, 0);
}

TEST(MovementStates, AfterACrashTheMineCarStandsInFrontOfWhatItHasHit) {
  for (const double framesPerSecond : {30.0, 120.0})
    for (const char* thing : {"hurdle", "gate", "blocker", "train_moving"}) {
      States street(220, framesPerSecond);
      street.Ride();
      street.RunFor(2);
      const float front = street.runner().z + 100;
      street.Put(thing, 0, front);
      street.RunTo(front + 20);
      street.RunFor(0.2);
      const MeshRenderer& car = *street.runner().characterModel->mineCar->Get<MeshRenderer>();
      // The front of the car has to stop within the last 5 units before the thing, neither inside
      // it nor far away.
      EXPECT_LT(car.Bounds().high().z, front) << thing;
      EXPECT_GT(car.Bounds().high().z, front - 5) << thing;
    }
}

TEST(MovementStates, TheRideContinuesInTheCarThatWaitsAfterARailJump) {
  States street;
  street.Ride();
  street.RunFor(2);
  street.RailJump();
  street.RunUntilOnFoot();
  Object& waiting = MakeObject("waiting");
  waiting.Add<TrackObject>();
  street.runner().NotifyPickup(&waiting.Add<MineCarPickUP>([](MineCarPickUP& car) { car.IsEnter = true; }));
  street.Frame();
  // After a single frame the car is already in place, whereas a new ride would have it slide in
  // from behind.
  EXPECT_NEAR(street.runner().characterModel->mineCar->localPosition().z, 0, 0.01);
}

TEST(MovementStates, ARideJumpsOnceMoreWhenThatIsAskedForInTheFall) {
  States street;
  street.Ride();
  street.RunFor(0.1);
  street.RunFor(MineCar::Instance()->intoCarAllTime / 0.8);
  street.Swipe(SwipeDir::Up);
  street.RunFor(0.6);
  // Asked for while the first jump is still in the air. The jump must be remembered and made after
  // the landing, which gives two jumps and a runner who is up again 0.7 s later.
  street.Swipe(SwipeDir::Up);
  street.RunFor(0.7);
  EXPECT_EQ(GameStats::Instance().jumps(), 2);
  EXPECT_GT(street.y(), 10);
}

TEST(MovementStates, AQueuedChangeOfLaneDoesNotLeadOutOfAOneWayPassage) {
  States street;
  street.Swipe(SwipeDir::Left);
  street.RunFor(0.5);
  Object& passage = MakeObject("passage");
  passage.tag = "OneWay";
  passage.SetPosition({0, 10, street.runner().z + 100});
  passage.Add<BoxCollider>([](BoxCollider& box) {
    // Placed 100 ahead with a length of 200, the box begins at the runner and ends 200 further on.
    // In 0.8 s at 110 the runner covers 88 units and is still inside.
    box.SetSize({12, 20, 200});
    box.trigger = true;
  });
  street.Swipe(SwipeDir::Right);
  // The first swipe leads from lane 0 to lane 1, into the passage; the second would lead on to
  // lane 2 and has to be dropped.
  street.Swipe(SwipeDir::Right);
  street.RunFor(0.8);
  EXPECT_EQ(street.runner().trackIndex, 1);
}

// ---- in the cities

/// Like States, but with real cities. Nothing on their streets stops the runner.
class Journey : public States {
 public:
  // The run is started again after the cities are loaded, because the setup in States ran without
  // them.
  explicit Journey(std::initializer_list<const char*> cities = {"Start"}) {
    Play("introduced");
    for (const char* city : cities) LoadSceneNow(city);
    Frames(3);
    StartRun();
    runner().stopColliding = true;
  }
  // Returns when the runner is on foot behind the portal. In the mine that is shortly before the
  // ride begins, so tests run on a little before they look for the car.
  void EnterPortalTo(int city) {
    game().SetCurrentCityType(static_cast<float>(city));
    TrackController::Instance()->nextTrackOrder = city;
    game().PickupTransition();
    RunUntilOnFoot();
  }
  // A set counts equal names once, so its size is the number of different pickups on offer.
  static std::set<std::string> PickupsInTheAir() {
    std::set<std::string> names;
    for (const AirPickups* group : FindAll<AirPickups>())
      for (const Ref<IPickup>& pickup : group->pickups())
        if (pickup->canPickup()) names.insert(pickup->object().name);
    return names;
  }
};

TEST(MovementStates, AJetpackLeadsAlongCoinsAndAHeadStartToAChoiceAndAFasterRun) {
  for (const bool headStart : {false, true}) {
    SCOPED_TRACE(headStart);
    Journey run;
    run.game().speed.max = 220;
    if (headStart) run.game().Megaheadstart();
    else run.Fly();
    const double began = clock.gameTime;
    run.RunFor(3);
    EXPECT_EQ(run.y(), 95);
    EXPECT_NEAR(run.game().currentSpeed(), headStart ? 500 : 220, 5);
    EXPECT_EQ(States::CoinsInTheAir() > 20, !headStart);
    // The head start offers three pickups to choose from and no trail of coins; the jetpack does
    // the reverse.
    EXPECT_EQ(Journey::PickupsInTheAir().size(), headStart ? 3 : 0);
    EXPECT_EQ(GameStats::Instance().pickedUpPowerups(), headStart ? 0 : 1);

    run.RunUntilOnFoot();
    EXPECT_GT(clock.gameTime - began, 7.8);
    run.RunFor(1.2);
    // After a head start the speed is that of a run that has lasted 40 s longer.
    EXPECT_NEAR(run.game().currentSpeed(), run.game().speed.At(run.game().GetDuration() + (headStart ? 40 : 0)), 0.1);
    EXPECT_EQ(States::CoinsInTheAir(), 0);
    EXPECT_NEAR(run.y(), 0, 0.2);
    run.game().StartTopMenu();
    EXPECT_TRUE(Journey::PickupsInTheAir().empty());
  }
}

TEST(MovementStates, OnlyARunnerWhoStillRunsGetsIntoTheCarAfterThePortal) {
  Journey run({"Start", "Mine"});
  // Each case does something between the arrival in the mine and the boarding, and says whether
  // the runner should then be in the car.
  const std::pair<std::function<void()>, bool> cases[] = {
      {[] {}, true}, {[&] { run.game().WillDie(); }, false}, {[&] { run.game().StartTopMenu(); }, false}};
  for (const auto& [meanwhile, rides] : cases) {
    run.StartRun();
    run.EnterPortalTo(MineCar::MineCityOrder);
    meanwhile();
    run.RunFor(0.3);
    EXPECT_EQ(MineCar::HasRunner(), rides);
  }
  EXPECT_EQ(TrackController::Instance()->GetCurrentCity()->order, 0) << "the menu lies in the light of the mine";
}

TEST(MovementStates, SnowFallsOnlyInACityThatHasIt) {
  Journey run({"Start", "Winter"});
  const auto snows = [] {
    return std::ranges::any_of(FindAll<Particles>(), [](const Particles* each) {
      return each->object().name.starts_with("snow") && each->IsPlaying();
    });
  };
  EXPECT_FALSE(snows());
  run.EnterPortalTo(2);
  EXPECT_TRUE(snows());
  run.RunFor(3);
  run.EnterPortalTo(0);
  EXPECT_FALSE(snows()) << "flakes of the last city are in the air";
}

TEST(MovementStates, NoSnowFallsInTheTunnelOutOfTheMine) {
  Journey run({"Start", "Mine", "Winter"});
  // Looks for living flakes instead of playing emitters, so flakes that are already in the air
  // count too.
  const auto snows = [] {
    return std::ranges::any_of(FindAll<Particles>(), [](Particles* each) {
      return each->object().name.starts_with("snow") && !each->LiveParticles().empty();
    });
  };
  run.EnterPortalTo(MineCar::MineCityOrder);
  run.RunFor(2);
  // The steps of EnterPortalTo are repeated without waiting for the runner to be on foot, because
  // the check has to fall within the ride out of the mine.
  run.game().SetCurrentCityType(2);
  TrackController::Instance()->nextTrackOrder = 2;
  run.game().PickupTransition();
  run.RunFor(1.5);
  // Both conditions together make up the tunnel: the city is already the winter one, but the
  // runner still sits in the car. Otherwise the absence of snow would prove nothing.
  ASSERT_EQ(TrackController::Instance()->GetCurrentCity()->order, 2);
  ASSERT_TRUE(MineCar::HasRunner());
  EXPECT_FALSE(snows());
}

}  // namespace
}  // namespace play
