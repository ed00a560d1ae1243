/*
 * Moves the runner along the track and across its lanes, and places him at the start, at
 * checkpoints and after a revive. ChangeLane only writes `x`, `trackIndexPosition_` and the
 * figure's turn; MoveForward then turns `x` and the new `z` into a position and moves the object
 * there, so a sideways step shows with the next forward move. `trackIndex` is the lane last
 * reached, `trackIndexTarget` the one he is heading for. Initialize has to come first, because it
 * fetches the controller that the other methods use.
 */
#include "game/run/runner/character.h"

#include <algorithm>
#include <cmath>
#include <glm/trigonometric.hpp>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/maths.h"
#include "engine/core/the_one.h"
#include "engine/draw/particles.h"
#include "engine/physics/box_collider.h"
#include "engine/physics/capsule_collider.h"
#include "engine/physics/character_controller.h"
#include "game/presentation/models/character_model.h"
#include "game/presentation/runner/character_rendering.h"
#include "game/profile/player_info.h"
#include "game/progression/missions/tasks_manager.h"
#include "game/run/camera/character_camera.h"
#include "game/run/game.h"
#include "game/run/game_stats.h"
#include "game/run/p_math.h"
#include "game/run/revive/revive.h"
#include "game/run/runner/boss.h"
#include "game/run/runner/on_trigger_object.h"
#include "game/run/states/mine_car.h"
#include "game/run/states/running.h"
#include "game/track/laying/track_controller.h"
#include "game/track/obstacles/wall.h"
#include "game/track/pickups/pickup_particles.h"
#include "game/track/powerups/helmet.h"

namespace play {

DEFINE(Character)

Character* Character::Instance() { return TheOne<Character>(); }

void Character::Initialize() {
  Game::Instance()->IsInGame.OnChange.Add(this, &Character::OnIsInGameChanged);
  squeezeCollider.OnChange.Add(this, &Character::OnSqueezeChanged);
  controller_ = Game::Charactercontroller();
  if (Revive* revive = Revive::Instance()) revive->OnRevive.Add(this, &Character::HandleRevive);
  CharacterRendering::Instance()->Initialize();
  Helmet::Instance().OnJumpFromWater.Add(this, &Character::JumpFromWater);
  pickupParticles_ = GetBelow<PickupParticles>(true);

  if (waterCollider) waterCollider->Get<OnTriggerObject>()->OnStay.Add(this, &Character::OnWaterColliderStay);
  OnTriggerObject& body = *characterCollider->Get<OnTriggerObject>();
  body.OnEnter.Add(this, &Character::OnCharacterColliderEnter);
  body.OnStay.Add(this, &Character::OnCharacterColliderStay);
  body.OnExit.Add(this, &Character::OnCharacterColliderExit);
  // Records both colliders as they are now, so whatever shrinks them has to come later.
  fullSizes_ = {characterCollider->center(), controller_->center, characterCollider->height(), controller_->height,
                controller_->radius};
  OnLanding.Add(&TasksManager::Instance(), &TasksManager::OnChangeIsCharacterOnGround);
}

// ---- before each run

void Character::GoToStart() {
  SnapToLane(initialTrackIndex);
  z = 0;
  Teleport(TrackController::Instance()->GetPosition(x, z));
}

void Character::Restart() {
  GoToStart();
  squeezeCollider.Clear();
  controller_->Move({0, -5, 0});  // onto the ground
  ShowEffectsOf(PlayerInfo::Instance().currentCharacter());

  verticalSpeed = 0;
  superShoesJump_.reset();
  inAirJump = false;
  isJumping = isFalling = isJumpingWithSuperShoes_ = isRolling = false;
  IsGrounded.Set(false);
  lastGroundedY = 0;
  touchWater = stopColliding = false;

  // A run begins with a stumble, so that the chaser is close behind the runner.
  Boss::Instance()->Restart(true);
  // Boss::Run returns at once unless `isStumbling` is set, and the chaser would then not close in
  // after the intro.
  StartStumble();

  startedJumpFromGround_ = false;
  runContext->sameLaneTimeStamp = clock.gameTime;
  // The last run may have ended inside a zone or beside a wall, and that mustn't carry over.
  for (Zone* zone : {&underpass_, &lomtra_, &oneway_, &speedup_}) zone->Clear();
  walls_ = {};
  forceToOneway_ = false;
  onewayLane_ = -1;
}

// Sets the lane fields and `x` together, but doesn't move the object. That takes a Teleport or the
// next MoveForward.
void Character::SnapToLane(int lane) {
  StopChangingLane();
  trackIndex = trackIndexTarget = lane;
  trackIndexPosition_ = static_cast<float>(lane);
  x = TrackController::Instance()->GetTrackX(lane);
  TurnFigure(0);
}

/// Moves the runner without touching anything on the way.
void Character::Teleport(const glm::vec3& position) {
  characterCollider->SetEnabled(false);
  // Leaves `x` and `z` alone, so callers set them first; otherwise the next MoveForward would
  // start from the old place.
  object().SetPosition(position);
  characterCollider->SetEnabled(true);
}

// A type in none of the lists switches all three effects off, which also clears those of the
// character before.
void Character::ShowEffectsOf(int characterType) {
  const auto is = [&](std::initializer_list<CharacterType> types) {
    return std::ranges::find(types, static_cast<CharacterType>(characterType)) != types.end();
  };
  characterModel->ShowCrazy1PS(is({CharacterType::weatherman, CharacterType::alchemist, CharacterType::glassblower}));
  characterModel->ShowCrazy2PS(is({CharacterType::acrobat}));
  characterModel->ShowCrazy3PS(is({CharacterType::fireworker}));
}

// ---- lanes

void Character::ChangeTrack(int movement, float duration) {
  // Reports the lane before the progress of staying in it is dropped. This happens even if the
  // swipe has to wait or ends in a bump.
  TasksManager& tasks = TasksManager::Instance();
  tasks.ReportLane();
  tasks.RemoveProgressForThis(TaskTarget::StayInOneLane);
  tasks.RemoveProgressForThis(TaskTarget::StayInOneLaneWithScore);

  // A second swipe in the same direction waits until the lane is reached, and a third adds
  // nothing, because there is room for one. A swipe the other way turns the runner round at once.
  if (movement == trackMovement_) trackMovementNext_ = movement;
  else ForceChangeTrack(movement, duration, false);
}

// The new change starts from the `x` and `trackIndexPosition_` that the stopped one left behind,
// so the runner doesn't leap.
void Character::ForceChangeTrack(int movement, float duration, bool force) {
  StopRoutines();
  bumpedInto_ = nullptr;
  Start(ChangeLane(movement, duration, force));
}

Routine Character::ChangeLane(int movement, float duration, bool force) {
  const auto bump = [&](StumbleHorizontalHit side) {
    HandleStumble(StumbleType::Side, side, StumbleVerticalHit::Middle, "side");
  };
  const TrackController& track = *TrackController::Instance();
  bool isBeforeMove = true;  // this frame's move is still to come; in later frames, the move comes before this routine
  do {
    // A movement of 0 passes, because HandleRevive uses it to bring the runner to the middle of
    // his lane.
    if (isInOneway() && movement != 0) {
      if (trackIndexTarget != onewayLane_)
        bump(trackIndexTarget > onewayLane_ ? StumbleHorizontalHit::Right : StumbleHorizontalHit::Left);
      co_return;
    }
    trackMovementNext_ = 0;
    trackMovement_ = movement;
    // Counts from the target, not from the lane last reached: turning back on the way from lane 1
    // to 2 gives 2 - 1 = 1.
    const int lane = trackIndexTarget + movement;
    if (lane < 0 || lane >= track.NumberOfTracks()) {
      bump(lane < 0 ? StumbleHorizontalHit::Left : StumbleHorizontalHit::Right);
      co_return;
    }
    // The chaser listens to this and changes its side, which it mustn't do when a revive merely
    // straightens the runner's position.
    if (!force) OnChangeTrack(movement < 0 ? OnChangeTrackDirection::Left : OnChangeTrackDirection::Right);
    trackIndexTarget = lane;
    OnHandleWaterBoard(lane);

    const float fromLane = trackIndexPosition_, fromX = x, fromRotation = rotation_;
    const float toLane = static_cast<float>(lane), toX = track.GetTrackX(lane);
    // `duration` is for a whole lane, so turning back from 1.4 to 1 at 0.5 seconds a lane takes
    // 0.2 seconds. With no distance left this is 0, and the test below then gives a progress of 1
    // without dividing by it.
    const float seconds = std::abs(toLane - fromLane) * duration;
    double begin = clock.gameTime;
    for (float progress = 0; progress < 1;) {
      // This is the position after the next move, which happens before this routine continues. So the runner reacts to
      // a swipe in the same frame.
      const float elapsed = static_cast<float>(clock.gameTime - begin) + clock.frameTime;
      progress = elapsed < seconds ? elapsed / seconds : 1;
      trackIndexPosition_ = Lerp(fromLane, toLane, progress);
      x = Lerp(fromX, toX, progress);
      // What is left of an earlier turn fades out while the new one is added, so a change that
      // interrupts another doesn't jerk the figure.
      TurnFigure(fromRotation * (1 - progress) + pMath::Bell(progress) * static_cast<float>(movement) * characterAngle);
      if (std::exchange(isBeforeMove, false)) {
        co_await EndOfFrame();
        // One move has been made by now. With frames of 0.02 seconds, the first pass used 0.02,
        // and this makes the next one use 0.04. Otherwise it would repeat 0.02, and the runner
        // would stand still sideways for a frame.
        begin = clock.gameTime - clock.frameTime;
      } else {
        co_await NextFrame();
      }
    }
    trackMovement_ = 0;
    bumpedInto_ = nullptr;
    // The last pass waits a frame too, so the lane counts as reached only after the move that took
    // the runner there.
    trackIndex = lane;
    movement = trackMovementNext_;
  } while (movement != 0);
}

/// Drops the waiting change of lane, too.
void Character::StopChangingLane() {
  StopRoutines();
  // If `trackMovement_` kept its value, ChangeTrack would let the next swipe in that direction
  // wait for a routine that no longer runs.
  trackMovement_ = trackMovementNext_ = 0;
  bumpedInto_ = nullptr;
}

// Puts the runner at `newX` but keeps his target lane, so that a change of lane can start from
// there. SnapToLane has set `x` to the middle of the lane, and the distance from it is converted
// at 20 units a lane: 5 to the right adds 0.25.
void Character::StepAside(float newX) {
  SnapToLane(trackIndexTarget);
  trackIndexPosition_ += (newX - x) / 20;
  x = newX;
}

// Turns the model, not the object with the colliders. Both angles are applied each time, so a
// change of lane and the tilt on a board don't erase each other.
void Character::TurnFigure(float degrees) {
  rotation_ = degrees;
  characterModel->object().SetLocalRotation(Euler({tilt_, 0, 0}) * Euler({0, degrees, 0}));
}

/// On a board, the figure tilts with the slope of the ground. Otherwise the board would sink into stairs and ramps.
void Character::TiltOnBoard() {
  constexpr float degreesPerSecond = 200;
  const float slope = Helmet::Instance().IsActive && Game::Instance()->IsInRunningMode() ? slope_ : 0;
  if (slope == tilt_) return;
  // A slope of 30 degrees is reached in 0.15 seconds. The figure straightens at the same speed
  // when the board is gone.
  tilt_ = MoveTowards(tilt_, slope, degreesPerSecond * clock.frameTime);
  TurnFigure(rotation_);
}

float Character::GetTrackX() const {
  const TrackController& track = *TrackController::Instance();
  return track.GetPosition(track.GetTrackX(trackIndex), 0).x;
}

// ---- forward

void Character::MoveForward() {
  const float newZ = z + Game::Instance()->currentSpeed() * clock.frameTime;
  const glm::vec3 to = TrackController::Instance()->GetPosition(x, newZ);
  moveStart_ = object().position();
  intendedMove_ = {to.x - moveStart_.x, VerticalMove(newZ, moveStart_.y), to.z - moveStart_.z};
  const bool wasOnGround = controller_->Grounded();
  // While MoveCharacterToPosition has the controller switched off, the object is placed directly
  // and keeps its height.
  if (controller_->enabled()) controller_->Move(intendedMove_);
  else object().SetPosition({to.x, moveStart_.y, to.z});
  // An obstacle may have held the runner back, so `z` is where he really got to, not `newZ`.
  z = object().position().z;
  // Less than half of the intended way counts as blocked: 1 of 3 does, 2 of 3 doesn't. A single
  // free frame sets the time back to 0.
  blockedTime_ = z - moveStart_.z < intendedMove_.z / 2 ? blockedTime_ + clock.frameTime : 0;
  // The height of a jump with super shoes depends on the distance covered. A runner who is stopped by the edge of a
  // roof would hang in the air, so the jump continues like a normal one.
  if (blockedTime_ > 0 && superShoesJump_) {
    // A jump of 40 that is blocked 30 above its start goes on with the speed for the remaining 10.
    // Above the top the height is limited to 0, because a negative one has no take-off speed.
    const float remainingHeight = superShoesJump_->y_start + jumpHeightSuperShoes - object().position().y;
    verticalSpeed = CalculateJumpVerticalSpeed(std::max(remainingHeight, 0.0f));
    superShoesJump_.reset();
  }
  const bool isOnGround = controller_->Grounded();
  // Downhill is positive: 1 down over 1 forward gives 45 degrees. The runner must be on the ground
  // before and after the move, or taking off and landing would look like slopes.
  slope_ =
      wasOnGround && isOnGround ? glm::degrees(std::atan2(moveStart_.y - object().position().y, z - moveStart_.z)) : 0;
  if (isOnGround) lastGroundedY = moveStart_.y;
}

// ---- back to the last checkpoint, or on to the next

void Character::SetBackToCheckPoint(float zoomTime) {
  const TrackController& track = *TrackController::Instance();
  // He returns to the lane last reached, not to the one he was heading for.
  trackIndexTarget = trackIndex;
  trackMovement_ = trackMovementNext_ = 0;
  trackIndexPosition_ = static_cast<float>(trackIndex);
  Start(MoveCharacterToPosition(track.GetTrackX(trackIndex), track.GetLastCheckPoint(z), zoomTime));
}

Routine Character::MoveCharacterToPosition(float newX, float newZ, float time) {
  // The rotation isn't 0 after a crash during a change of lane.
  const float oldX = x, oldZ = z, oldRotation = rotation_;
  const glm::vec3 position = object().position();
  // With the controller off, MoveForward doesn't change the height, so a runner who crashed in
  // mid-air would float all the way back.
  object().SetPosition({position.x, lastGroundedY, position.z});
  stopColliding = true;
  controller_->SetEnabled(false);
  OnTutorialMoveBackToCheckPoint(time);
  const double begin = clock.gameTime;
  for (float progress = 0; progress < 1;) {
    // A `time` of 0 goes straight to the end, without a division by 0 and without waiting for a
    // frame.
    progress = time > 0 ? std::min(static_cast<float>(clock.gameTime - begin) / time, 1.0f) : 1;
    x = SmoothStep(oldX, newX, progress);
    z = SmoothStep(oldZ, newZ, progress);
    TurnFigure(SmoothStep(oldRotation, 0, progress));
    if (progress < 1) co_await NextFrame();
  }
  controller_->SetEnabled(true);
  OnTutorialStartFromCheckPoint();
  stopColliding = false;
  ResetWalls();
}

void Character::SetFrontToCheckPoint() {
  TrackController& track = *TrackController::Instance();
  const std::optional<TrackCheckPoint> next = track.GetNextCheckPoint(z);
  if (!next) return;
  // This sets `x`, and GetPosition needs both `x` and `z`. The camera comes last, because it takes
  // over the new position.
  SnapToLane(initialTrackIndex);
  z = next->Z;
  Teleport(track.GetPosition(x, z) + glm::vec3(0, next->y, 0));
  CharacterCamera::Instance()->Reset(object().position(), {1, 0, 0, 0}, true);
}

// ---- what happens to the runner

void Character::OnIsInGameChanged(bool isInGame) {
  if (isInGame) return;
  // This may stop MoveCharacterToPosition halfway, which would leave the controller off and
  // `stopColliding` set, so both are put right here.
  StopRoutines();
  controller_->SetEnabled(true);
  stopColliding = false;
  tilt_ = 0;  // the figure stands upright in the menu
}

/// The runner gets up where the crash happened, perhaps between two lanes, and moves to the nearest lane.
void Character::HandleRevive() {
  constexpr float secondsForALane = 0.5f;
  const TrackController& track = *TrackController::Instance();
  // Measured from the object, because Boss::MakeRoom moves it without changing `x`.
  const float currentX = object().position().x - track.GetPosition(0, z).x;
  for (int lane = 0; lane < track.NumberOfTracks(); ++lane)
    if (std::abs(track.GetTrackX(lane) - currentX) < std::abs(track.GetTrackX(trackIndexTarget) - currentX))
      trackIndexTarget = lane;
  StepAside(currentX);
  // Takes the time for the distance left: a quarter of a lane needs 0.25 * 0.5 = 0.125 seconds. It
  // must follow StepAside, which sets the starting point and stops other routines.
  ForceChangeTrack(0, secondsForALane, true);
  StopStumble();
  ResetJump();
  touchWater = false;
}

void Character::JumpFromWater() {
  verticalSpeed = CalculateJumpVerticalSpeed(15);
  Game::Instance()->setTrackFadeShow();
}

bool Character::isStairing() const {
  const MineCar* car = MineCar::Instance();
  return Running::Instance()->inStair || (car && car->inStair);
}
bool Character::IsAboveGround() const { return object().position().y > 20; }
// A runner who drops off an edge without jumping doesn't count.
bool Character::IsInTheAir() const { return isJumping && !controller_->Grounded(); }
// `superShoesJump_` alone isn't enough, because MoveForward clears it when an obstacle stops the
// runner.
bool Character::InSuperShoesJump() const { return isJumpingHigher || superShoesJump_ || isJumpingWithSuperShoes_; }
bool Character::IsRunningOnGround() const { return Running::Instance()->currentRunPosition == RunPositions::ground; }

/// A runner who has fallen through the ground doesn't fall forever.
void Character::Step() {
  const glm::vec3 position = object().position();
  // A height of -205 becomes -199, just above the limit, so he hangs around there until something
  // else moves him.
  if (position.y < -200) object().SetPosition({position.x, -199, position.z});
  TiltOnBoard();
}

}  // namespace play
