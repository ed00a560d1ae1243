#include "game/run/states/ground_state.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "game/run/camera/camera_shake_controller.h"
#include "game/run/game.h"
#include "game/run/runner/character.h"
#include "game/run/states/mine_car.h"
#include "game/run/states/running.h"

namespace play {

DEFINE(GroundState)

GroundState& GroundState::Current() {
  if (MineCar::HasRunner()) return *MineCar::Instance();
  return *Running::Instance();
}

bool GroundState::ApplySwipe(SwipeDir swipeDir) {
  switch (swipeDir) {
    case SwipeDir::Up:
      if (!inStair) character_->Jump();
      break;
    case SwipeDir::Down: character_->Roll(); break;
    case SwipeDir::Left:
    case SwipeDir::Right:
      if (character_->forceToOneway()) break;
      if (Wall* wall = character_->CanWallWithSwipeDir(swipeDir)) {
        game_->OnStartWall(swipeDir, *wall);
        break;
      }
      Steer(swipeDir, Running::Instance()->characterChangeTrackLength);
      return true;
    case SwipeDir::None: break;
  }
  return false;
}

void GroundState::HandleCriticalHit(bool isShake) {
  if (isShake) camera_->shake->Shake();
  game_->WillDie();
}

// ---- tunnels and stairs

void GroundState::StartTunnel(const Bounds& space) {
  if (game_->characterState() != this) return;                        // another state moves the runner and the camera
  if (camera_->mode() == CameraFollowMode::TunnelTransition) return;  // the runner falls back in through the roof
  tunnelStart_ = character_->object().position();
  tunnelLength_ = std::max(space.high().z - tunnelStart_.z, space.extent.z);  // the runner may fall into it from above
  ceilingY_ = space.high().y - 5;  // 5 lower, because the camera comes down smoothly
  ceilingEndZ_ = space.high().z;
  camera_->SetCameraToTunnleTransition();
}

void GroundState::StartStair(float length, float slope, CameraFollowMode mode) {
  if (game_->characterState() != this) return;
  inStair = true;
  character_->inAirJump = false;  // jumps aren't possible on stairs
  slope_ = slope;
  tunnelStart_ = character_->object().position();
  tunnelStart_.y = character_->lastGroundedY;  // the runner may be in a jump
  tunnelLength_ = length;
  camera_->SetCameraTransition(mode, 1);
}
void GroundState::StartUpstair(float stairLength, float slopeOfTunnel) {
  StartStair(stairLength, slopeOfTunnel, CameraFollowMode::StairUp);
}
void GroundState::StartDownstair(float stairLength, float slopeOfTunnel) {
  StartStair(stairLength, slopeOfTunnel, CameraFollowMode::StairDown);
  if (inStair) character_->LowerJump(stairLength);  // the runner has to fit under the ceiling below
}

void GroundState::EndUpstair() { inStair = false; }
void GroundState::EndDownstair() {
  inStair = false;
  character_->lastGroundedY = character_->object().position().y;
}

float GroundState::GetStairYAtZ(float z) const { return tunnelStart_.y + (z - tunnelStart_.z) * slope_; }

void GroundState::ResetTunnel() {
  inStair = false;
  tunnelStart_ = glm::vec3(0);
  ceilingEndZ_ = noCeiling;
}

void GroundState::UpdateCameraProgress() const {
  camera_->currentTunnelProgress = camera_->LomtraEnterCameraProgress = camera_->LomtraExitCameraProgress =
      (character_->object().position().z - tunnelStart_.z) / tunnelLength_;
}

/// The camera is behind the runner, so it is still below the ceiling for a while when the runner no longer is.
void GroundState::KeepCameraBelowCeiling() {
  if (character_->isInsideLomtra()) {
    ceilingY_ = character_->lomtraMaxY();
    ceilingEndZ_ = character_->z;
  }
  const bool isBelow = camera_->object().position().z < ceilingEndZ_;
  camera_->SetMaxCameraHeight(isBelow ? ceilingY_ : CharacterCamera::noHeightLimit);
}

}  // namespace play
