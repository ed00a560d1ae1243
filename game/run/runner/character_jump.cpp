#include <algorithm>
#include <cmath>

#include "engine/core/clock.h"
#include "engine/core/object.h"
#include "engine/physics/capsule_collider.h"
#include "engine/physics/character_controller.h"
#include "engine/physics/physics.h"
#include "game/run/game.h"
#include "game/run/runner/character.h"
#include "game/run/states/running.h"
#include "game/startup/init_assets.h"
#include "game/track/powerups/helmet.h"

namespace play {

float Character::CalculateJumpVerticalSpeed(float jumpHeight) const { return std::sqrt(2 * jumpHeight * gravity); }
float Character::JumpLength(float speed, float jumpHeight) const {
  return 2 * speed * CalculateJumpVerticalSpeed(jumpHeight) / gravity;
}

// ---- jumping

void Character::Jump() {
  if (isInsideUnderpass()) return;
  const bool hasJustLeftTheGround = !isJumping && verticalSpeed <= 0 && verticalSpeed > verticalSpeed_jumpTolerance &&
                                    !Running::Instance()->transitionFromHeight;
  if (!controller_->Grounded() && !hasJustLeftTheGround) {
    if (!IsRising()) inAirJump = true;  // jumps after the landing
    return;
  }
  isJumping = true;
  isFalling = false;
  IsGrounded.Set(false);
  if (isJumpingHigher) {
    isJumpingWithSuperShoes_ = true;
    const glm::vec3 from = object().position();
    const float length = JumpLength(Game::Instance()->currentSpeed(), jumpHeightSuperShoes) * superShoesJumpApexRatio;
    superShoesJump_ = {from.z, length, from.z + length, from.y};
    verticalSpeed = newIsInStumbling ? CalculateJumpVerticalSpeed(jumpHeightSuperShoes) : 0;  // see VerticalMove
  } else {
    verticalSpeed = CalculateJumpVerticalSpeed();
  }
  OnJump();
  if (!IsRunningOnGround()) return;
  startedJumpFromGround_ = true;
  train_ = {false, z + trainJumpSampleLength};
  bus_ = {false, z + busJumpSampleLength};
  car_ = {false, z + carJumpSampleLength};
}

void Character::CheckInAirJump() {
  if (!inAirJump || !controller_->Grounded()) return;
  Jump();
  inAirJump = false;
}

void Character::LowerJump(float distance) {
  if (!isJumpingWithSuperShoes_) return;
  const float rise = lastGroundedY + jumpHeightNormal - object().position().y;  // negative: the runner is too high
  const float speed = rise > 0 ? CalculateJumpVerticalSpeed(rise) : rise * Game::Instance()->currentSpeed() / distance;
  verticalSpeed = superShoesJump_ ? speed : std::min(verticalSpeed, speed);
  superShoesJump_.reset();
}

void Character::ResetJump() {
  inAirJump = isJumping = isFalling = isJumpingWithSuperShoes_ = startedJumpFromGround_ = false;
  superShoesJump_.reset();
  verticalSpeed = 0;
}

/// During a jump with super shoes, the runner follows a curve up to its top, and `verticalSpeed` doesn't count.
bool Character::IsRising() const { return superShoesJump_ || verticalSpeed >= 0; }

/// How far the runner moves up in this frame, on the way to `newZ`.
float Character::VerticalMove(float newZ, float y) {
  if (isStairing() && !isJumping) return -100;  // presses the runner onto the steps
  if (superShoesJump_ && newZ >= superShoesJump_->z_end && newZ > z) {
    // After the top, the runner falls for the rest of this frame.
    const float seconds = clock.frameTime * (newZ - superShoesJump_->z_end) / (newZ - z);
    const float top = superShoesJump_->y_start + jumpHeightSuperShoes;
    superShoesJump_.reset();
    verticalSpeed = -gravity * seconds;
    return top + verticalSpeed * seconds / 2 - y;
  }
  // A stumble ends the curve for good, because the runner falls far below it.
  if (newIsInStumbling) superShoesJump_.reset();
  // Only half of this frame's gravity counts, so that the jump is the same at every frame rate.
  if (!superShoesJump_) return (verticalSpeed + gravity * clock.frameTime / 2) * clock.frameTime;
  const float height = superSneakersJumpCurve((newZ - superShoesJump_->z_start) / superShoesJump_->z_length);
  return superShoesJump_->y_start + height * jumpHeightSuperShoes - y;
}

// ---- rolling

void Character::Roll() {
  inAirJump = false;  // the last swipe counts
  if (isRolling) {
    rollAskedForAt_ = clock.gameTime;
    return;
  }
  superShoesJump_.reset();
  squeezeCollider.Add(this);
  verticalSpeed = Running::Instance()->transitionFromHeight ? -250 : -CalculateJumpVerticalSpeed();
  isRolling = true;
  OnRoll();
}

void Character::EndRoll() {
  squeezeCollider.Remove(this);
  isRolling = false;
}

/// Rolls again if the player has swiped since the last frame, because that frame still showed the roll.
void Character::RollAgainIfAsked() {
  if (clock.gameTime - rollAskedForAt_ <= clock.frameTime) Roll();
}

void Character::Sleep(bool squeeze) {
  staysLow_ = squeeze;
  if (!isRolling) Squeeze(squeeze);
}

void Character::OnSqueezeChanged(bool squeeze) {
  if (!staysLow_) Squeeze(squeeze);
}

void Character::Squeeze(bool squeeze) {
  constexpr float height = 4, thickness = 1.4f;  // characterCollider is thicker, to touch whatever stops the runner
  controller_->radius = squeeze ? thickness : fullSizes_.controllerRadius;
  controller_->height = squeeze ? height : fullSizes_.controllerHeight;
  controller_->center = squeeze ? glm::vec3(0, 2, fullSizes_.controllerCenter.z) : fullSizes_.controllerCenter;
  characterCollider->SetHeight(squeeze ? height : fullSizes_.colliderHeight);
  characterCollider->SetCenter(squeeze ? glm::vec3(0, 4, fullSizes_.colliderCenter.z) : fullSizes_.colliderCenter);
}

// ---- falling and landing

void Character::ApplyGravity() {
  const bool grounded = controller_->Grounded();
  if (verticalSpeed < 0 && grounded) Land();
  else LookForVehicles();

  verticalSpeed -= clock.frameTime * gravity * (isStairing() ? 1.5f : 1);
  const bool falls = !IsRising() && verticalSpeed < verticalFallSpeedLimit;
  if (!grounded && !isFalling && falls && !isRolling && !isStairing()) {
    isFalling = true;
    OnHangtime();
    IsGrounded.Set(false);
  }
  UpdateShadow();
}

void Character::Land() {
  // In the frame of the landing, `currentRunPosition` is still `air`, so these events are raised in the next frame.
  if (startedJumpFromGround_ && IsRunningOnGround()) {
    if (train_.wasBelow) OnJumpOverTrain();
    if (bus_.wasBelow) OnJumpOverBus();
    if (car_.wasBelow) OnJumpOverCar();
  }
  if (Running::Instance()->currentRunPosition != RunPositions::air) startedJumpFromGround_ = false;
  verticalSpeed = 0;
  IsGrounded.Set(true);
  if (!isJumping && !isFalling) return;
  isJumpingWithSuperShoes_ = isFalling = isJumping = false;
  OnLanding(object());
  if (!Helmet::Instance().IsActive && isRolling && IsRunningOnGround()) OnJumpRoll();
}

void Character::LookForVehicles() {
  if (!startedJumpFromGround_ || z <= train_.sampleZ) return;
  const RayHit below = Physics::Raycast(object().position(), {0, -1, 0});
  if (!below) return;
  const std::string& tag = below.collider->object().tag;
  const auto check = [&](Vehicle& vehicle, std::string_view standing, std::string_view moving, float sampleLength) {
    if (tag != standing && tag != moving) return;
    vehicle.wasBelow = true;
    vehicle.sampleZ += sampleLength;
  };
  check(train_, "HitTrain", "HitMovingTrain", trainJumpSampleLength);
  check(bus_, "HitBus", "HitMovingBus", busJumpSampleLength);
  check(car_, "HitCar", "HitMovingCar", carJumpSampleLength);
}

/// During a jump, the shadow is on the street, or on a roof between the runner and the street.
void Character::UpdateShadow() const {
  InitAssets* atmosphere = InitAssets::Instance();
  if (!atmosphere) return;
  const glm::vec3 position = object().position();
  if (IsGrounded()) return atmosphere->SetCharacterShadowLight(position.y);
  const float street = streetY();
  if (position.y < street) return atmosphere->SetCharacterShadowLight(position.y - 18);
  const RayHit below = Physics::Raycast(position, {0, -1, 0}, position.y - street);
  atmosphere->SetCharacterShadowLight(std::max(below ? below.point.y : street, street + 1));
}

void Character::MoveWithGravity() {
  if (touchWater || !controller_->enabled()) return;
  verticalSpeed = std::min(verticalSpeed - gravity * clock.frameTime, 0.0f);
  controller_->Move({0, verticalSpeed * clock.frameTime, 0});
}

}  // namespace play
