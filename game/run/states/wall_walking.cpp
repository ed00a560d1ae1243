/*
 * Carries the runner along a wall beside the track. SetData has to come before Begin, which reads
 * the side, height and end of the wall, jumps onto it and keeps the runner up there until endZ_.
 * The end of the wall and a swipe away from it both go through EndWallWalking, which changes the
 * state to Running. Leave undoes what Begin set up and clears IsActive, by which Begin sees that
 * the wall is already done.
 */
#include "game/run/states/wall_walking.h"

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/maths.h"
#include "engine/core/the_one.h"
#include "engine/physics/character_controller.h"
#include "game/run/camera/character_camera.h"
#include "game/run/game.h"
#include "game/run/runner/character.h"
#include "game/run/states/running.h"
#include "game/track/laying/track_controller.h"
#include "game/track/powerups/character_attachment_collection.h"

namespace play {

DEFINE(WallWalking)

WallWalking* WallWalking::Instance() { return TheOne<WallWalking>(); }

void WallWalking::SetData(SwipeDir dir, float height, float endZ) {
  side_ = dir;
  height_ = height;
  endZ_ = endZ;
}

Routine WallWalking::Begin() {
  IsActive = true;
  const float speed = BoostedSpeed(game_->currentLevelSpeed);
  TakeControl();
  game_->attachment().PauseInFlypackMode();
  OnStartWall(side_);

  const float startX = character_->x, startY = character_->object().position().y;
  // The middle of the lane, moved by deltaX: with a lane at x = 20 and a deltaX of 7.2, a wall on
  // the left puts the runner at 12.8.
  const float wallX = TrackController::Instance()->GetTrackX(character_->trackIndexTarget) +
                      (side_ == SwipeDir::Left ? -deltaX : deltaX);
  camera_->SetCameraTransition(CameraFollowMode::WallUp, aheadDuration);
  OnJumpAheadStart(side_);
  for (float time = 0; time < aheadDuration; co_await NextFrame()) {
    const float progress = time / aheadDuration;
    character_->StepAside(Lerp(startX, wallX, progress));
    character_->z += speed * clock.frameTime;
    PlaceRunner(startY + jumpAC(progress) * height_);
    UpdateCameraAndMeters();
    time += clock.frameTime;
  }
  // The loop stops before progress gets to 1, so the last bit of the way is made here.
  character_->StepAside(wallX);
  OnJumpAheadEnd(side_);

  for (;; co_await NextFrame()) {
    Advance(speed);
    // height_ counts from where the runner was when the state began: from y = 1, a height of 9
    // leads to 10.
    PlaceRunner(startY + height_);
    UpdateCameraAndMeters();
    if (character_->z >= endZ_) break;
  }
  if (IsActive) EndWallWalking();  // unless a swipe has ended it in this frame
}

void WallWalking::UpdateCameraAndMeters() const {
  camera_->UpdatePosition(character_->object().position(), {1, 0, 0, 0}, clock.frameTime, true, false);
  game_->UpdateMeters();
}

void WallWalking::HandleSwipe(SwipeDir swipeDir) {
  const int outerLane = swipeDir == SwipeDir::Left ? 0 : 2;
  switch (swipeDir) {
    case SwipeDir::Up:
      EndWallWalking();
      character_->ForceChangeTrack(0, 0.5f, true);
      character_->Jump();
      break;
    case SwipeDir::Down:
      EndWallWalking();
      character_->ForceChangeTrack(0, 0.05f, true);
      character_->Roll();
      break;
    case SwipeDir::Left:
    case SwipeDir::Right:
      // A swipe towards the wall, or out of the outermost lane, leaves the runner on the wall.
      if (swipeDir == side_ || character_->trackIndex == outerLane) break;
      EndWallWalking();
      character_->Jump();
      Steer(swipeDir, characterChangeTrackLength);
      break;
    case SwipeDir::None: break;
  }
}

void WallWalking::EndWallWalking() {
  game_->ChangeState(Running::Instance());
  character_->characterController()->Move({0, 0.1f, 0});  // or it would report the ground from before the wall
}

void WallWalking::Leave() {
  // A second call returns here, so that control is given back and OnLeaveWall is sent just once
  // for each Begin.
  if (!std::exchange(IsActive, false)) return;
  ReleaseControl();
  game_->attachment().Resume();
  character_->isFalling = true;
  OnLeaveWall(side_);
  camera_->SetCameraTransition(CameraFollowMode::WallDown, aheadDuration);
  character_->WallEndWithSwipeDir(side_);
  character_->ForceChangeTrack(0, 2 * aheadDuration, true);  // back to the middle of the lane
}

}  // namespace play
