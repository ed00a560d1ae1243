/*
 * Moves the run camera by hand and compares its distance from the followed point with the
 * configured framing. Follow feeds positions straight into UpdatePosition at 60 frames a second,
 * so the runner himself plays no part. Transitions are started first and then advance either with
 * time or with a progress value that the test sets. At their end they must leave both the right
 * mode and the right offset.
 */
#include <gtest/gtest.h>

#include "engine/draw/camera.h"
#include "game/run/camera/character_camera.h"
#include "tests/game/run/plain_street.h"

namespace play {
namespace {

class RunCamera : public testing::Test {
 protected:
  void Follow(const glm::vec3& position, int frames = 1) {
    for (int i = 0; i < frames; ++i) camera.UpdatePosition(position, {1, 0, 0, 0}, 1.0f / 60, true, false);
  }
  glm::vec3 OffsetFrom(const glm::vec3& position) { return camera.object().position() - position; }
  // The order of these members matters: the street has to exist before the camera is looked up,
  // and the framing is a reference into the camera's configuration.
  PlainStreet street;
  CharacterCamera& camera = *CharacterCamera::Instance();
  const CameraConfig& normal = camera.currentCameraFollowPlayerConfig.NormalConfig;
};

TEST_F(RunCamera, FollowsSmoothlyAndOnlySoFarToTheSide) {
  // One second on the spot lets the smoothing settle, so that the offset can be compared closely.
  Follow({0, 0, 100}, 60);
  EXPECT_NEAR(OffsetFrom({0, 0, 100}).z, normal.PositionOffset.z, 0.01f);
  EXPECT_NEAR(camera.camera().fieldOfView, 62, 0.5f);
  Follow({-20, 0, 100});
  const float first = camera.object().position().x;
  // After a single frame the camera has begun to move but hasn't jumped. A second later it rests
  // at the side limit, although the runner stands at -20.
  EXPECT_LT(first, 0);
  EXPECT_GT(first, -8);
  Follow({-20, 0, 100}, 60);
  EXPECT_NEAR(camera.object().position().x, normal.CameraClamp.x, 0.05f);
}

TEST_F(RunCamera, AFramingBlendsInAndHolds) {
  camera.currentCameraFollowPlayerConfig.FlyingConfig.PositionOffset = {0, 50, -80};
  camera.SetCameraTransition(CameraFollowMode::FlyUp, 0.5f);
  // Fifteen frames are a quarter of a second, half of the blend, so the offset must still be
  // between the two framings.
  Follow({0, 0, 100}, 15);
  EXPECT_NEAR(OffsetFrom({0, 0, 100}).z, -65, 1.5f);
  Follow({0, 0, 100}, 60);
  // The way up ends in a mode of its own, which holds until another transition leads back.
  EXPECT_EQ(camera.mode(), CameraFollowMode::Flying);
  EXPECT_NEAR(OffsetFrom({0, 0, 100}).z, -80, 0.5f);
  camera.SetCameraTransition(CameraFollowMode::FlyDown, 0.5f);
  Follow({0, 0, 100}, 60);
  EXPECT_EQ(camera.mode(), CameraFollowMode::Normal);
  EXPECT_NEAR(OffsetFrom({0, 0, 100}).z, normal.PositionOffset.z, 0.5f);
}

TEST_F(RunCamera, ATransitionEndsOnItsFramingEvenInALongFrame) {
  camera.SetCameraTransition(CameraFollowMode::FlyUp, 0.1f);
  Follow({0, 0, 100}, 10);
  camera.SetCameraTransition(CameraFollowMode::WallDown, 0.3f);
  // Two frames of 0.25 seconds for a transition of 0.3: the first falls short, the second
  // overshoots by 0.2. The end has to be exact all the same.
  for (int i = 0; i < 2; ++i) camera.UpdatePosition({0, 0, 100}, {1, 0, 0, 0}, 0.25f, true, false);
  EXPECT_EQ(camera.mode(), CameraFollowMode::Normal);
  EXPECT_NEAR(OffsetFrom({0, 0, 100}).z, normal.PositionOffset.z, 0.01f);
}

TEST_F(RunCamera, StairsThatAreJumpedPastEndOnTheirLastFraming) {
  camera.SetCameraTransition(CameraFollowMode::StairDown, 1);
  // Stairs follow this progress and not the time: one frame is enough to end a transition of
  // length 1. A value beyond 1 must not push the camera past the last framing.
  camera.LomtraEnterCameraProgress = 1.3f;
  Follow({0, 0, 100}, 1);
  EXPECT_EQ(camera.mode(), CameraFollowMode::Normal);
  EXPECT_NEAR(OffsetFrom({0, 0, 100}).z, normal.PositionOffset.z, 0.01f);
}

TEST_F(RunCamera, StaysUnderALowCeiling) {
  camera.SetMaxCameraHeight(25);
  // The runner stands at 40, above the limit of 25, and the camera still may not follow him up.
  Follow({0, 40, 100}, 120);
  EXPECT_NEAR(camera.object().position().y, 25, 0.01f);
  camera.SetCameraTransition(CameraFollowMode::StairUp, 1);  // a transition lifts the limit
  camera.LomtraExitCameraProgress = 1;
  Follow({0, 40, 100}, 120);
  EXPECT_NEAR(camera.object().position().y, 40 + normal.PositionOffset.y, 0.1f);
}

/// If the runner has fallen through the tunnel's roof, the camera still has the framing of a flight.
TEST_F(RunCamera, ATunnelEndsOnTheUsualFraming) {
  camera.SetCameraTransition(CameraFollowMode::FlyUp, 0.1f);
  Follow({0, 0, 100}, 10);
  camera.SetCameraToTunnleTransition();
  // The tunnel is driven by its progress as well. The last step must land on the usual height in a
  // single frame, with no smoothing left over from the flight.
  for (const float progress : {0.4f, 1.0f}) {
    camera.currentTunnelProgress = progress;
    Follow({0, 0, 100});
  }
  EXPECT_NEAR(OffsetFrom({0, 0, 100}).y, normal.PositionOffset.y, 0.01f);
}

}  // namespace
}  // namespace play
