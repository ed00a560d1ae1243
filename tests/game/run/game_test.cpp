/*
 * Plays whole stretches of a run on a plain street and checks what must hold across them: the
 * growth of speed, the ways a run ends or goes on, the start from the menu, the chaser and the
 * menu's picture. A test usually sets up a PlainStreet, puts something in the way or calls the
 * game directly, lets time pass and then looks at the runner, the chaser or the camera. Game,
 * Boss, Die and the others are shared instances, so state left by one run could reach the next,
 * which some tests provoke on purpose.
 */
#include <gtest/gtest.h>

#include "engine/core/clock.h"
#include "engine/device/preferences.h"
#include "engine/device/window.h"
#include "engine/draw/camera.h"
#include "engine/draw/skin_renderer.h"
#include "engine/physics/physics.h"
#include "game/data/characters.h"
#include "game/presentation/menu/top_menu_animations.h"
#include "game/presentation/models/character_model.h"
#include "game/progression/missions/tasks_manager.h"
#include "game/run/camera/character_camera.h"
#include "game/run/game_stats.h"
#include "game/run/runner/boss.h"
#include "game/run/states/die.h"
#include "game/run/states/running.h"
#include "game/run/states/spring_jump.h"
#include "game/run/states/wall_walking.h"
#include "game/track/laying/track_controller.h"
#include "game/track/powerups/helmet.h"
#include "game/track/waypoints/points_manager.h"
#include "game/ui/ui_screen_controller.h"
#include "tests/game/run/plain_street.h"
#include "tests/support/auto_player.h"
#include "tests/support/logged_errors.h"

namespace play {
namespace {

// The speed tests put this in place of the speed that their street was made with.
constexpr SpeedInfo defaultSpeed{};

TEST(Speed, GrowsForTwoHundredSeconds) {
  PlainStreet street;
  Game& game = street.game();
  game.speed = defaultSpeed;
  street.Frame();
  EXPECT_NEAR(game.currentSpeed(), 110, 1);
  // The speed climbs from 110 to 220 in 200 seconds, or 0.55 a second: after 100 seconds it is 110
  // + 55 = 165, which is 1.5 times the start. At 500 seconds it is held at exactly 220.
  game.ChangeCurrentSpeed(100);
  street.Frame();
  EXPECT_NEAR(game.currentSpeed(), 165, 1);
  EXPECT_NEAR(game.NormalizedGameSpeed(), 1.5f, 0.01f);
  game.ChangeCurrentSpeed(500);
  street.Frame();
  EXPECT_EQ(game.currentSpeed(), 220);
}

TEST(Speed, StandsStillOnTheFirstTrackAndGoesOnFromThere) {
  PlainStreet street;
  Game& game = street.game();
  game.speed = defaultSpeed;
  game.ChangeCurrentSpeed(50);
  street.Frame();
  const float speed = game.currentSpeed();
  TasksManager::Instance().SetInRun(true);
  TrackController::Instance()->IsRunningOnTutorialTrack = true;
  street.RunFor(10);
  EXPECT_FLOAT_EQ(game.currentSpeed(), speed);
  TrackController::Instance()->IsRunningOnTutorialTrack = false;
  street.RunFor(2);
  // Only the last 2 seconds count, for a gain of 1.1. Had the 10 seconds on the first track
  // counted as well, it would be 6.6.
  EXPECT_NEAR(game.currentSpeed(), speed + 2 * 0.55f, 0.1f);
}

/// Far along the track, coordinates are less precise.
TEST(FarAhead, NothingJitters) {
  PlainStreet street(220);
  const auto position = [](Component& component) { return component.object().position(); };
  street.runner().z = 112000;
  // The runner's z and the object's position are separate values and have to be moved together.
  // The second that follows lets the camera catch up.
  street.runner().object().SetPosition({0, 0, 112000});
  street.RunFor(1);
  const float from = street.runner().z;
  const float distance = from - position(*CharacterCamera::Instance()).z;
  for (int i = 0; i < 120; ++i) {
    street.Frame();
    // At 112000 neighbouring floats are about 0.008 apart, so the limit allows little more than
    // two such steps. Camera and runner must therefore be rounded alike, or the figure would
    // tremble in the picture.
    EXPECT_NEAR(street.runner().z - position(*CharacterCamera::Instance()).z, distance, 0.02f);
  }
  EXPECT_NEAR(street.runner().z - from, 440, 0.5f);
}

// ---- the end of a run

TEST(Crash, EndsTheRunOffersARevivalAndShowsTheResult) {
  PlainStreet street;
  street.Put("blocker", 0, street.runner().z + 40);
  street.RunFor(1);
  EXPECT_TRUE(street.game().isDead);
  EXPECT_EQ(street.game().characterState(), Die::Instance());
  EXPECT_EQ(GameStats::Instance().barrierHit(), 1);
  street.RunFor(5);
  EXPECT_EQ(UIScreenController::Instance().GetCurrentPopupName(), "SaveMePopup");
  EXPECT_TRUE(street.game().IsInGame());  // as long as the offer is open
  Die::Instance()->SkipRevive();
  street.RunFor(0.5);
  EXPECT_FALSE(street.game().IsInGame());
  EXPECT_TRUE(street.game().IsInTopMenu());
}

/// The message that the advertisement has ended never comes.
TEST(Crash, TheResultDoesNotWaitForeverForAnAdvertisement) {
  PlainStreet street;
  street.Put("blocker", 0, street.runner().z + 40);
  street.RunFor(2);
  // This makes the result wait for the advertisement. After 30 seconds it must still be waiting,
  // and only `longestAdvertisement` puts an end to that.
  street.game().closePopupOnAdEvent = true;
  Die::Instance()->SkipRevive();
  street.RunFor(30);
  EXPECT_TRUE(street.game().IsInGame());
  street.RunFor(Die::Instance()->longestAdvertisement);
  EXPECT_TRUE(street.game().IsInTopMenu());
}

TEST(Crash, ARevivalGoesOnFromThere) {
  PlainStreet street;
  Object& blocker = street.Put("blocker", 0, street.runner().z + 40);
  street.RunFor(2);
  // The runner gets up in the same place and would run straight into the blocker again.
  Destroy(&blocker);
  const float z = street.runner().z;
  street.game().Revive1();
  street.RunFor(1);
  EXPECT_FALSE(street.game().isDead);
  EXPECT_NEAR(street.runner().z, z + 110, 3);
}

TEST(Crash, OnTheFirstTrackLeadsBackToTheCheckpoint) {
  ExpectError("No checkpoints in track");  // the plain street has none, so the way back leads to its start
  PlainStreet street;
  TrackController::Instance()->IsRunningOnTutorialTrack = true;
  street.RunFor(2);
  Object& blocker = street.Put("blocker", 0, street.runner().z + 20);
  // In 0.12 seconds the runner covers about 13 of the 20 units, which leaves too little room for a
  // change of lane.
  street.RunFor(0.12);
  street.Swipe(SwipeDir::Left);  // too late: the runner crashes while turning
  street.RunFor(0.5);
  EXPECT_TRUE(street.game().GoingBackToCheckpoint());
  EXPECT_FALSE(street.game().isDead);
  const Object& figure = street.runner().characterModel->object();
  // The figure must be turned at the crash, or the last check, that it looks straight ahead again,
  // would prove nothing.
  ASSERT_LT(figure.forward().z, 0.999f);
  const float crashed = street.runner().z;
  street.RunFor(1.6);
  // The runner is still being carried back here. The blocker has to go before the run resumes, as
  // it stands in the same lane.
  EXPECT_LT(street.runner().z, crashed - 50);
  Destroy(&blocker);
  street.RunFor(1);
  EXPECT_FALSE(street.game().GoingBackToCheckpoint());
  EXPECT_TRUE(street.game().IsInRunningMode());
  EXPECT_FLOAT_EQ(figure.forward().z, 1);
}

/// Swipes are locked on the way back to the checkpoint. If one got past the lock, the runner would pass through
/// everything for the rest of the run.
TEST(Crash, AnAutomaticPlayerWaitsUntilTheRunnerIsBack) {
  ExpectError("No checkpoints in track");
  PlainStreet street;
  TrackController::Instance()->IsRunningOnTutorialTrack = true;
  street.RunFor(2);
  street.Put("blocker", 0, street.runner().z + 20);
  street.RunFor(1);
  ASSERT_TRUE(street.runner().stopColliding);
  AutoPlayer player;
  // The player is asked before each frame of the way back and no longer after it, so a swipe
  // counted here was made during the lock.
  for (; street.game().GoingBackToCheckpoint(); street.Frame()) player.Play();
  EXPECT_EQ(player.swipeCount, 0);
  EXPECT_FALSE(street.runner().stopColliding);
}

/// The player leaves the run while the runner is on the way back to a checkpoint.
TEST(Leaving, NothingOfARunReachesIntoTheNext) {
  PlainStreet street;
  TrackController::Instance()->IsRunningOnTutorialTrack = true;
  Object& blocker = street.Put("blocker", 0, street.runner().z + 20);
  street.RunFor(0.4);
  Destroy(&blocker);
  // The crash has paused Running by now. If that pause outlived the menu, the runner of the next
  // run would not get to 150, which takes about 1.4 seconds.
  ASSERT_TRUE(Running::Instance()->Pause);
  TrackController::Instance()->IsRunningOnTutorialTrack = false;
  street.game().StartTopMenu();
  street.RunFor(0.3);
  EXPECT_EQ(street.game().characterState(), nullptr);
  street.StartRun();
  street.RunFor(1.5);
  EXPECT_GT(street.runner().z, 150);
  EXPECT_FALSE(street.game().GoingBackToCheckpoint());
}

TEST(Starting, TwiceBeginsOneRun) {
  PlainStreet street;
  street.game().StartNewRun(false, false);
  street.RunFor(1);
  street.StartRun();
  street.RunFor(1);
  // This is one second's way from the start, so the second start has begun the run anew instead of
  // adding to the first.
  EXPECT_NEAR(street.runner().z, 111, 4);
  EXPECT_EQ(preferences->ReadInt("NewPlayCanEnterMineAmount"), 3);
}

TEST(Starting, ThePanFromTheMenuLeadsToWhereTheCameraFollowsTheRunner) {
  PlainStreet street;
  street.game().StartNewRun(false, false);
  street.RunFor(1.3);  // now the camera is behind the runner
  const Object& camera = CharacterCamera::Instance()->object();
  while (street.runner().z < 10) {
    const float before = camera.position().z;
    street.Frame();
    // The runner moves about 1.83 a frame. The camera may be only a little faster, so a jump where
    // the pan hands over to following would fail here.
    EXPECT_LT(camera.position().z - before, 2.2f) << "at " << before;
  }
}

/// A long frame carries the runner past the point where the path from the menu's stage ends.
TEST(Starting, TheRunnerLooksAheadHoweverLongTheFramesAre) {
  // At 10 frames a second the runner covers 11 units in one frame.
  for (const double framesPerSecond : {60, 30, 25, 20, 15, 10}) {
    PlainStreet street(110, framesPerSecond);
    street.RunFor(1);
    EXPECT_GT(street.runner().characterModel->object().forward().z, 0.99f) << framesPerSecond << " frames a second";
  }
}

// ---- the chaser

void Bump(PlainStreet& street) {
  // The stumble is reported directly, so the tests of the chaser don't depend on where and when
  // the runner touches something.
  street.runner().HandleStumble(StumbleType::Side, StumbleHorizontalHit::Left, StumbleVerticalHit::Middle, "side");
}

TEST(Chaser, ClosesInOnAStumbleAndFallsBackWhenItIsOver) {
  PlainStreet street;
  Boss& boss = *Boss::Instance();
  // A run begins with the chaser close behind; six seconds are enough for it to drop back to 50
  // and out of sight.
  street.RunFor(6);
  EXPECT_EQ(boss.distanceToCharacter(), 50);
  EXPECT_FALSE(boss.isShowing());
  street.Put("bush", 0, street.runner().z + 20);
  street.RunFor(1.2);
  EXPECT_EQ(boss.distanceToCharacter(), 10);
  EXPECT_TRUE(boss.isShowing());
  street.RunFor(6.5);
  EXPECT_EQ(boss.distanceToCharacter(), 50);
  // The distance is back at 50 first; the chaser has two more seconds to be hidden.
  street.RunFor(2);
  EXPECT_FALSE(boss.isShowing());
}

/// The chaser must come neither from the sky nor out of nowhere.
TEST(Chaser, ComesFromBehindAfterAFlightAndAfterARevive) {
  for (const bool flies : {true, false}) {
    PlainStreet street;
    street.RunFor(6);
    if (flies) {
      street.game().StartSpringJump(false);
      // The stumble has to come after the landing, so the street runs for the whole length of the
      // jump.
      street.RunTo(street.runner().z + SpringJump::Instance()->jumpDistance);
    } else {
      Object& train = street.Put("train", 0, street.runner().z + 50);
      street.RunFor(2);
      ASSERT_TRUE(street.game().isDead);
      Destroy(&train);
      street.game().Revive1();
    }
    street.RunFor(0.1);
    Bump(street);
    street.Frame();
    const Object& chaser = Boss::Instance()->object();
    EXPECT_GT(street.runner().z - chaser.position().z, 45) << "out of sight";
    // These 2.5 seconds cover the whole approach, from more than 45 behind to about 10.
    for (int frame = 0; frame < 150; ++frame) {
      ASSERT_NEAR(chaser.position().y, 0, 0.1) << "in the air after " << frame << " frames";
      street.Frame();
    }
    EXPECT_NEAR(street.runner().z - chaser.position().z, 10, 1);
  }
}

/// On the roof, the chaser would be as high as the camera, and fill the picture.
TEST(Chaser, ComesOverTheStreetToARunnerWhoHasLeftARoof) {
  PlainStreet street;
  street.RunFor(6);
  const float z = street.runner().z;
  street.Put("ramp", 0, z + 50);
  // The ramp is 46 long, so the first wagon joins it at 50 + 46 = 96 and the roof goes on without
  // a gap. At 180 the runner is on the second wagon, and after the change of lane still beside the
  // row.
  for (int i = 0; i < 4; ++i) street.Put("wagon", 0, z + 96 + 62 * static_cast<float>(i));
  street.RunTo(z + 180);
  ASSERT_GT(street.y(), 20);
  street.Swipe(SwipeDir::Left);
  street.RunFor(0.6);
  Bump(street);
  // No frame has passed since the stumble, so the chaser must be placed at street level from the
  // beginning.
  EXPECT_NEAR(Boss::Instance()->object().position().y, 0, 2);
}

TEST(Chaser, IsCloseBehindWheneverARunBegins) {
  for (const double framesPerSecond : {30, 60, 120}) {
    PlainStreet street(110, framesPerSecond);
    street.RunFor(6);
    street.StartRun();
    // The chaser had dropped back to 50 before the new start, so a distance kept from the old run
    // would show.
    EXPECT_NEAR(Boss::Instance()->distanceToCharacter(), 10, 1) << framesPerSecond;
  }
}

// Positive while the chaser is behind. It is taken from the figures' positions, so it also shows a
// leap in the picture.
float Behind(const PlainStreet& street) { return street.runner().z - Boss::Instance()->object().position().z; }

TEST(Chaser, ComesFromBehindWhenABoardBreaks) {
  constexpr float stride = 4, closeBehind = 20;
  // The waits catch the chaser at different points of its retreat, from barely started to long
  // gone.
  for (const double wait : {0.3, 1.0, 2.0, 6.0}) {
    PlainStreet street;
    street.RunFor(6);
    Bump(street);
    street.RunFor(1);
    Helmet::Instance().StartFromStock();  // the chaser falls back until it is out of sight
    street.RunFor(wait);
    street.Put("blocker", 0, street.runner().z + 10);
    float nearest = INFINITY;
    for (int frame = 0; frame < 60; ++frame) {
      const float before = Behind(street);
      street.Frame();
      // In one frame the chaser may gain less than 4 units on the runner, so it has to run up and
      // can't be set down close behind.
      ASSERT_GT(Behind(street), before - stride) << "the chaser leaps forward, " << wait << " s after the board came";
      nearest = std::min(nearest, Behind(street));
    }
    EXPECT_FALSE(Helmet::Instance().IsActive);
    EXPECT_TRUE(Boss::Instance()->isShowing());
    EXPECT_LT(nearest, closeBehind) << wait;
  }
}

TEST(Chaser, FallsBackFromARunnerWhoLeavesTheStreet) {
  for (const int way : {0, 1, 2}) {
    PlainStreet street;
    street.RunFor(6);
    Bump(street);
    street.RunFor(1);
    if (way == 0) street.game().StartSpringJump(false);
    if (way == 1) street.game().StartBoundJump(80, 400, 400, {0, 0, 0});
    if (way == 2) {
      // ChangeState passes nothing on, so the wall has to be described beforehand.
      WallWalking::Instance()->SetData(SwipeDir::Left, 14, street.runner().z + 200);
      street.game().ChangeState(WallWalking::Instance());
    }
    for (int frame = 0; frame < 60; ++frame, street.Frame())
      ASSERT_TRUE(Boss::Instance()->isShowing() || Behind(street) > 45) << "vanishes in full view: " << way;
  }
}

/// When the roll ends, the thing in the way pushes the runner back a little.
TEST(Chaser, StaysBehindWhoeverRollsIntoAThingOnABoard) {
  PlainStreet street;
  street.RunFor(6);
  Helmet::Instance().StartFromStock();
  street.RunFor(1);
  street.Put("blocker", 0, street.runner().z + 30);
  street.Swipe(SwipeDir::Down);
  while (Helmet::Instance().IsActive) street.Frame();
  // The count begins once the board is gone. The push shortens the distance, but the chaser must
  // not end up inside the runner or in front.
  for (int frame = 0; frame < 60; ++frame, street.Frame()) ASSERT_GT(Behind(street), 6) << frame;
}

/// The part of the picture that an upright body covers.
Bounds InPicture(const glm::vec3& feet, float width, float height) {
  // The body is taken as a flat upright rectangle across the street, so two opposite corners are
  // enough.
  const glm::vec3 half(width / 2, 0, 0), up(0, height, 0);
  return Bounds::Between(Camera::Main()->ToScreen(feet - half), Camera::Main()->ToScreen(feet + half + up));
}

/// In an outer lane, the chaser can't keep far to the side.
TEST(Chaser, LeavesTheRunnerInSightOnTheRoofsOfAnOuterLane) {
  for (const int lane : {-1, 1}) {
    PlainStreet street;
    street.RunFor(5);
    street.Swipe(lane < 0 ? SwipeDir::Left : SwipeDir::Right);
    street.RunFor(1);
    const float z = street.runner().z;
    street.Put("ramp", lane, z + 50);
    for (int i = 0; i < 5; ++i) street.Put("wagon", lane, z + 96 + 62 * static_cast<float>(i));
    Bump(street);
    street.RunTo(z + 250);
    const Bounds runner = InPicture(street.runner().object().position(), 5, 15);
    const Bounds chaser = InPicture(Boss::Instance()->enemies[0]->position(), 10, 18);
    const glm::vec3 both = glm::min(runner.high(), chaser.high()) - glm::max(runner.low(), chaser.low());
    // Without overlap a side of `both` is negative, and two negative sides would multiply to a
    // false area, hence the limits at 0. If a runner of 10 by 30 is covered over a strip of 2 by
    // 30, that is 60 / 300 = 0.2, which passes.
    const float hidden = std::max(both.x, 0.0f) * std::max(both.y, 0.0f) / (runner.size().x * runner.size().y);
    EXPECT_LT(hidden, 0.25f) << "of the runner";
  }
}

/// Otherwise the chaser would stand in front of the runner, who is in the water.
TEST(Chaser, SinksAsSoonAsTheChaserHasReachedTheRunnerInTheWater) {
  PlainStreet street;
  Boss::Instance()->FallIntoWater();
  street.RunFor(0.5 + 0.4);
  const Object& chaser = *Boss::Instance()->enemies[0];
  // The top of the drawn figure is measured, as this is what would hide the runner.
  EXPECT_LT(chaser.GetBelow<SkinRenderer>()->Bounds().high().y, 10);
}

/// The runner has bumped into a long train for the second time. `side` is where the train stands.
TEST(Chaser, HoldsTheRunnerWhereThereIsRoomForBoth) {
  for (const int side : {-1, 1}) {
    PlainStreet street;
    const Object& runner = street.runner().object();
    Object& train = street.Put("train", side, street.runner().z - 20);
    // This moves the train 8 units out of its lane towards the runner, so that the gap is too
    // narrow for two.
    train.SetPosition(train.position() - glm::vec3(8 * side, 0, 0));
    for (int i = 0; i < 2; ++i)
      street.runner().HandleStumble(StumbleType::Normal, StumbleHorizontalHit::Left, StumbleVerticalHit::Middle, "");
    street.RunFor(1.5);
    ASSERT_TRUE(street.game().isDead);
    const RayHit beside = Physics::Raycast(runner.position() + glm::vec3(0, 5, 0), {side, 0, 0});
    // The ray starts 5 above the runner's feet and goes sideways to the train. More room is asked
    // for on the left than on the right.
    EXPECT_GT(beside.distance, side < 0 ? 8.9f : 5.9f) << "the distance to the train's side";
    EXPECT_NEAR(Boss::Instance()->enemies[0]->position().x, runner.position().x, 0.1f);
  }
}

TEST(Chaser, HoldsTheRunnerOnTheStreet) {
  PlainStreet street;
  street.Swipe(SwipeDir::Right);
  street.RunFor(0.5);
  Object& train = street.Put("train", 0, street.runner().z - 20);
  // The train now reaches towards the right lane. Making room by stepping further right would lead
  // off the street, so the runner has to stay at 20.
  train.SetPosition(train.position() + glm::vec3(6, 0, 0));
  for (int i = 0; i < 2; ++i)
    street.runner().HandleStumble(StumbleType::Normal, StumbleHorizontalHit::Left, StumbleVerticalHit::Middle, "");
  street.RunFor(1.5);
  ASSERT_TRUE(street.game().isDead);
  EXPECT_NEAR(street.runner().object().position().x, 20, 0.1f) << "or the runner would have no ground after a revive";
}

TEST(Menu, FramesTheRunnerAgainWhenTheScreenGetsAnotherShape) {
  PlainStreet street;
  street.game().StartTopMenu();
  const Camera& camera = CharacterCamera::Instance()->camera();
  // The first aspect is the screen's own, 720 / 1600. The second screen is 1.125 wide for its
  // height but is treated as 0.5625, so a wide screen doesn't narrow the angle any further.
  for (const auto& [screen, aspect] : {std::pair{glm::ivec2(720, 1600), 0.45f}, {{1440, 1280}, 0.5625f}}) {
    window->Resize(screen);
    EXPECT_NEAR(camera.fieldOfView, street.game().menuFieldOfView / aspect, 0.01f) << screen.x;
  }
}

TEST(Menu, NobodyInTheBackgroundIsTheRunnersTwin) {
  PlainStreet street;
  street.game().StartTopMenu();
  TopMenuAnimations& stage = *street.game().topMenu;
  for (const CharacterType own : {CharacterType::baker, CharacterType::gardener, CharacterType::fox, CharacterType::owl,
                                  CharacterType::drummer, CharacterType::milkmaid, CharacterType::robot}) {
    street.player().currentCharacter.Set(static_cast<int>(own));
    stage.RecastBackground();
    // The last model noted is the one just cast, which is why the runner's character is set before
    // the recast.
    EXPECT_NE(PointsManager::hasShowedModels().back(), Characters::characterData().at(own).modelName);
  }
}

}  // namespace
}  // namespace play
