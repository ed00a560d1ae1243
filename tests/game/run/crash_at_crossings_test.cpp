// Crashes in the middle of something else.
#include <gtest/gtest.h>

#include <functional>

#include "engine/draw/shader_values.h"
#include "game/run/camera/character_camera.h"
#include "game/run/revive/revive.h"
#include "game/run/revive/save_me_manager.h"
#include "game/run/states/mine_car.h"
#include "game/screens/hud/ingame/ingame_screen.h"
#include "game/track/powerups/character_attachment_collection.h"
#include "game/track/powerups/super_shoes.h"
#include "tests/game/run/plain_street.h"
#include "tests/game/track/city_stage.h"
#include "tests/support/run_screens.h"

namespace play {
namespace {

/// The crash that follows a second stumble.
void Crash() { Game::Instance()->characterState()->HandleCriticalHit(true); }

void CrashAndRevive(PlainStreet& street) {
  Crash();
  street.RunFor(0.5);
  Revive::Instance()->OnRevive();
  street.game().Revive1();
}

/// The greatest rise in one frame, and the greatest height, within a second.
std::pair<float, float> WatchRise(PlainStreet& street) {
  float rise = 0, top = 0;
  for (int frame = 0; frame < 60; ++frame) {
    const float before = street.y();
    street.Frame();
    rise = std::max(rise, street.y() - before);
    top = std::max(top, street.y());
  }
  return {rise, top};
}

struct InSuperShoes : PlainStreet {
  InSuperShoes() {
    game().attachment().Add(SuperShoes::Instance());
    RunFor(0.2);
  }
  void Stumble() {
    runner().HandleStumble(StumbleType::Bush, StumbleHorizontalHit::Center, StumbleVerticalHit::Lower, "");
  }
};

/// The crash ends the current change of lane, and the next one, which was waiting for it.
TEST(CrashAtCrossings, BetweenTwoLanesTheRunnerGetsUpInPlaceAndMovesToTheNearest) {
  for (const auto& [seconds, lane] : {std::pair{0.08, 1}, {0.2, 2}}) {
    PlainStreet street;
    const auto x = [&] { return street.runner().object().position().x; };
    street.Swipe(SwipeDir::Left);
    street.RunFor(0.5);
    street.Swipe(SwipeDir::Right);
    street.RunFor(0.3);
    street.Swipe(SwipeDir::Right);
    street.Swipe(SwipeDir::Right);
    street.RunFor(seconds);
    const float fell = x();
    CrashAndRevive(street);
    EXPECT_EQ(x(), fell);
    for (int frame = 0; frame < 60; ++frame) {
      const float before = x();
      street.Frame();
      EXPECT_LT(std::abs(x() - before), 1);
    }
    EXPECT_EQ(street.runner().trackIndex, lane);
    EXPECT_NEAR(x(), 20 * (lane - 1), 0.01f);
    street.Swipe(lane == 1 ? SwipeDir::Right : SwipeDir::Left);
    street.RunFor(0.5);
    EXPECT_EQ(street.runner().trackIndex, 3 - lane);
  }
}

TEST(CrashAtCrossings, AHighJumpDoesNotGoOnAfterTheRevive) {
  InSuperShoes street;
  street.Swipe(SwipeDir::Up);
  street.RunFor(0.3);
  CrashAndRevive(street);
  EXPECT_LT(WatchRise(street).first, 1);
}

TEST(CrashAtCrossings, AHighJumpDoesNotGoOnAfterAStumble) {
  InSuperShoes street;
  street.Swipe(SwipeDir::Up);
  street.RunFor(0.05);
  street.Stumble();
  EXPECT_LT(WatchRise(street).first, 1);
}

TEST(CrashAtCrossings, AHighJumpOutOfAStumbleIsAsHighAndSmoothAsAny) {
  InSuperShoes street;
  street.Stumble();
  street.RunFor(0.1);
  street.Swipe(SwipeDir::Up);
  const auto [rise, top] = WatchRise(street);
  EXPECT_LT(rise, 3);
  EXPECT_NEAR(top, street.runner().jumpHeightSuperShoes, 1);
}

TEST(CrashAtCrossings, TheCameraReturnsAfterACrashOnTheWayDownFromAPogoJump) {
  PlainStreet street;
  street.game().StartSpringJump(false);
  street.RunFor(1.5);
  street.Swipe(SwipeDir::Down);
  street.RunFor(0.1);
  CrashAndRevive(street);
  street.RunFor(2);
  EXPECT_EQ(CharacterCamera::Instance()->mode(), CameraFollowMode::Normal);
}

/// Between the revive and its countdown, the runner moves for one frame. Here, that leads into a portal.
TEST(CrashAtCrossings, APromisedFlightDoesNotTakeTheRunnerOutOfAPortal) {
  CityStage stage({"Start", "Mine"});
  MakeRunScreens();
  stage.Play("obstacles off; piece Start/ToMine");
  Game::Instance()->StartGame();
  ASSERT_EQ(stage.Play("wait state Running; wait ran 5; swipe left; wait state TraversingCity within 3"), "");
  *SaveMeManager::propType = PropType::flypack;
  IngameScreen::Instance()->CountDown();
  EXPECT_EQ(stage.Play("wait state MineCar within 4; expect powerup coinmagnet"), "");
}

TEST(CrashAtCrossings, APromisedFlightFromTheStairsEndsInDaylight) {
  for (const int along : {85, 150}) {
    CityStage stage({"Start"});
    stage.Play("obstacles off; piece Start/Subway");
    Game::Instance()->StartNewRun(false, false);
    ASSERT_EQ(stage.Play(Format("wait piece Subway {0}", {along})), "");
    Game::Instance()->StartFlypack();
    stage.Seconds(3);
    EXPECT_EQ(globalShaderValues->Color(ShaderValueId("_SkyGradientTopColor")), InitAssets::Instance()->fogGradientTop)
        << along;
  }
}

/// A ride in the mine car, towards a descent and then the way out. Nothing stands on the rails.
struct InMineCar : CityStage {
  InMineCar() : CityStage({"Start", "Mine"}) {
    Play("obstacles off; piece Start/ToMine");
    game.StartNewRun(false, false);
    EXPECT_EQ(Play("wait state Running; wait ran 5"), "");
    game.characterState()->HandleSwipe(SwipeDir::Left);
    EXPECT_EQ(Play("wait state MineCar within 5; piece Mine/Shaft; piece Mine/ToStart"), "");
    game.ChangeCurrentSpeed(game.speed.rampUpDuration);
  }
  void CrashAndRevive() {
    Crash();
    Frames(2);
    game.Revive1();
  }
  /// Rides up to the street, and calls `meanwhile` after each frame of the ride.
  void RideOut(const std::function<void()>& meanwhile = [] {}) {
    const Character& runner = *Character::Instance();
    for (const float maxZ = runner.z + 2600; MineCar::HasRunner(); Frame(frameTime)) {
      ASSERT_LT(runner.z, maxZ) << Place();
      ASSERT_GT(runner.object().position().y, -100) << Place();
      if (game.IsInRunningMode()) meanwhile();
    }
    EXPECT_EQ(TrackController::Instance()->GetCurrentCity()->cityName, "Start");
  }
  Game& game = *Game::Instance();
  double frameTime = 1 / 60.0;
};

/// The runner crashes in every frame, including those at the rail jump, the new car, the portal and the rails' end.
TEST(CrashAtCrossings, TheMineLetsTheRunnerOutAfterACrashAnywhere) {
  for (const double frameTime : {1 / 60.0, 0.07, 0.1}) {  // a long frame leads right through these places
    InMineCar ride;
    ride.frameTime = frameTime;
    ASSERT_EQ(ride.Play("wait piece Shaft"), "");
    ride.RideOut([&] { ride.CrashAndRevive(); });
  }
}

TEST(CrashAtCrossings, TheCarStaysOnTheDescentAfterARevive) {
  InMineCar ride;
  ASSERT_EQ(ride.Play("wait piece Shaft 125"), "");
  ride.CrashAndRevive();
  ride.Frames(3);
  EXPECT_TRUE(MineCar::Instance()->inStair);
  ride.RideOut();
}

}  // namespace
}  // namespace play
