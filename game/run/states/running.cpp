/*
 * Moves a runner on foot frame by frame, places the camera and keeps the statistics. Enter fills a
 * Descent that belongs to one pass through Begin, and UpdateCamera uses it up while the camera
 * comes down from a flight or pogo jump. Until IntroEnd clears `intro_`, the loop does little more
 * than update the camera. Landings set `currentRunPosition`, which decides where each frame's
 * metres are counted. OnPause halts the loop through `Pause` and keeps the animation states until
 * the run resumes.
 */
#include "game/run/states/running.h"

#include <algorithm>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/the_one.h"
#include "engine/motion/clip_player.h"
#include "engine/physics/capsule_collider.h"
#include "engine/physics/character_controller.h"
#include "engine/physics/physics.h"
#include "game/presentation/menu/top_menu_animations.h"
#include "game/presentation/models/character_model.h"
#include "game/presentation/runner/character_rendering.h"
#include "game/progression/missions/tasks_manager.h"
#include "game/run/camera/camera_shake_controller.h"
#include "game/run/camera/character_camera.h"
#include "game/run/game.h"
#include "game/run/game_stats.h"
#include "game/run/runner/character.h"
#include "game/run/states/mine_car.h"
#include "game/startup/global_init.h"
#include "game/startup/init_assets.h"
#include "game/track/powerups/helmet.h"

namespace play {

DEFINE(Running)

namespace {

// Links a collider's tag to a run position. `vehicle` marks the surfaces for which a landing also
// goes to OnLandedOnVehicle.
struct Surface {
  std::string_view tag;
  RunPositions position;
  bool vehicle = false;
};
constexpr Surface surfaces[] = {
    {"Ground", RunPositions::ground},
    {"Station", RunPositions::station},
    {"HitFlowerBed", RunPositions::flowerBed},
    {"HitTrain", RunPositions::train, true},
    {"HitMovingTrain", RunPositions::movingTrain, true},
    {"HitBus", RunPositions::bus, true},
    {"HitMovingBus", RunPositions::movingBus, true},
    {"HitCar", RunPositions::car, true},
    {"HitMovingCar", RunPositions::movingCar, true},
};

// The identity rotation: glm's constructor takes w first.
constexpr glm::quat ahead{1, 0, 0, 0};

}  // namespace

Running* Running::Instance() { return TheOne<Running>(); }

void Running::Created() {
  // OnLandedOnVehicle keeps at most six entries, so the list never outgrows this space.
  grindedTrains_.reserve(8);
  GroundState::Created();
  game_->OnIntroRun.Add(this, &Running::OnIntroRun);
  character_->OnLanding.Add(this, &Running::UpdateRunPosition);
  character_->OnStumble.Add(this, &Running::ShakeCamera);
}

// ---- the intro: the runner comes from the menu's stage into the street

void Running::OnIntroRun() {
  intro_ = true;
  game_->topMenu->PlayerStopped().Add(this, &Running::IntroEnd);
}

// Called by the menu's event or by EndIntroOnTheTrack, whichever comes first. Clearing `intro_`
// and removing the subscription keep the other from starting the game again.
void Running::IntroEnd() {
  intro_ = false;
  if (character_->isStumbling) character_->StopStumble();
  game_->GameStart();
  game_->topMenu->PlayerStopped().Remove(this, &Running::IntroEnd);
}

void Running::EndIntroOnTheTrack() {
  if (character_->z > 0) IntroEnd();
  const GlobalInit* settings = GlobalInit::Instance();
  if (settings && settings->debug && settings->cityScenename == "Mine") game_->ChangeState(MineCar::Instance());
}

// ---- each frame

Routine Running::Begin() {
  Descent descent;
  Enter(descent);
  for (;; co_await NextFrame()) {
    // `continue` still waits for the next frame, so a pause skips the work without ending the
    // routine.
    if (Pause) continue;
    if (intro_) EndIntroOnTheTrack();
    if (!intro_) {
      game_->SetCurrentSpeed(game_->currentLevelSpeed);
      // On the way back to a checkpoint, the runner is only moved: no track is laid here, and
      // there are no controls and no gravity.
      if (!game_->GoingBackToCheckpoint()) {
        game_->LayTrackChunks();
        game_->HandleControls();
        character_->ApplyGravity();
      }
      character_->MoveForward();
    }
    // This follows MoveForward, so that the camera is placed for the position of this frame and
    // not of the last one.
    UpdateCamera(descent, FollowedHeight());
    if (intro_) continue;
    character_->CheckInAirJump();
    game_->UpdateMeters();
    // The position is settled before UpdateRunStateMeters, which counts this frame's distance by
    // it.
    if (!character_->IsGrounded()) currentRunPosition = RunPositions::air;
    else if (currentRunPosition == RunPositions::air)
      UpdateRunPosition(character_->object());  // the runner came down without an OnLanding event
    UpdateRunStateMeters();
  }
}

void Running::Enter(Descent& descent) {
  ResetTunnel();
  if (InitAssets* atmosphere = InitAssets::Instance()) atmosphere->SetCharacterShadowLight(1);
  const float y = character_->object().position().y;
  if (y > 70 && y < 125) {  // the runner comes down from a flight
    descent.duration = transitionTimeFlypack;
    transitionFromHeight = true;
  }
  // A pogo jump can end at a height that also passes for a flight, such as 95. Its duration then
  // replaces the other one: by default 1.2 seconds, not 1.
  if (transitionFromPogostick) {
    descent.duration = transitionTimeMax;
    transitionFromHeight = true;
    descent.springDownDue = y < 160;
  }
  character_->characterCollider->SetEnabled(true);
  camera_->SetEnabled(true);
  // FollowedHeight takes the lower of this height and the runner's, so during a fall from here the
  // camera goes down with the runner.
  character_->lastGroundedY = y;
  CharacterController& controller = *character_->characterController();
  // This is read before the push down. If the push reaches the ground, FollowedHeight sees a
  // change to grounded, and thus a landing.
  wasGrounded_ = controller.Grounded();
  controller.Move({0, -2, 0});
}

void Running::Leave() {
  GroundState::Leave();
  // The runner can leave this state before landing. Flags that stayed set would start a descent at
  // the next Begin, even from the street.
  transitionFromHeight = transitionFromPogostick = false;
  // Only `UpdateCamera` brings the camera down after a pogo jump. Without this, a crash would leave the camera
  // half-way.
  if (camera_->mode() == CameraFollowMode::SpringDown) camera_->SetCameraTransition(CameraFollowMode::FlyDown, 0.3f);
}

// ---- the camera

/// The height that the camera follows. During a jump, this is the height at which the runner last stood; with super
/// shoes, it is half-way between that and the runner. If the runner falls lower, the camera follows.
float Running::FollowedHeight() {
  const float y = character_->object().position().y, ground = character_->lastGroundedY;
  const bool grounded = character_->characterController()->Grounded();
  const bool hasLanded = grounded && !wasGrounded_;
  // This comes before the early returns. Otherwise a landing on the way back to a checkpoint would
  // be noticed only in some later frame.
  wasGrounded_ = grounded;
  if (game_->GoingBackToCheckpoint()) return ground;
  if (inStair && !grounded) return y;
  // With the last ground at 0 and the runner at 30, this gives 15. An ordinary jump to 30 gives 0,
  // and a fall to -5 gives -5.
  if (character_->InSuperShoesJump() && !transitionFromHeight) return (y + ground) / 2;
  if (hasLanded) return character_->lastGroundedY = y;  // the runner may jump again in the next frame
  return grounded ? ground : std::min(y, ground);
}

// A landing can cut a short `duration` to zero or less. The way down then counts as complete, and
// nothing is divided by zero.
float Running::Descent::Progress() const { return duration > 0 ? std::clamp(elapsed / duration, 0.0f, 1.0f) : 1; }

void Running::UpdateCamera(Descent& descent, float height) {
  const glm::vec3 position = character_->object().position();
  CharacterCamera& camera = *camera_;
  UpdateCameraProgress();
  KeepCameraBelowCeiling();

  const bool blendHeight = !transitionFromHeight;  // after the landing, the camera follows smoothly, even a new jump
  if (transitionFromHeight) {
    const bool landed = character_->characterController()->Grounded();  // IsGrounded misses an immediate new jump
    // With the defaults, a pogo jump that lands in the first frame keeps 1.2 - 10/60, about 1.03
    // seconds; a later landing keeps 1.2 - 6/60 = 1.1. `springDownDue` tells the two apart, so it
    // must not be cleared before this line.
    if (landed) descent.duration -= (descent.springDownDue ? speedupTransitionTimeLow : speedupTransitionTime) / 60;
    descent.elapsed += clock.frameTime;
    if (descent.springDownDue) camera.SetCameraTransition(CameraFollowMode::SpringDown, 1);
    else transitionFromPogostick = false;
    descent.springDownDue = false;
    if (landed) {
      // `blendHeight` was read before this change, so the landing frame still passes false,
      // together with the runner's exact height. Blending begins in the next frame.
      transitionFromHeight = transitionFromPogostick = false;
      descent.fast = true;
      height = position.y;
      character_->ForceLeaveLomtra();
    }
  } else if (descent.fast) {
    // If 0.6 of 1.1 seconds have elapsed at the landing, the other 0.5 pass in 0.25.
    descent.elapsed += 2 * clock.frameTime;
  } else {
    camera.UpdatePosition({position.x, height, position.z}, ahead, clock.frameTime, true, false);
    return;
  }
  camera.currentSpringProgress = descent.Progress();
  camera.UpdatePosition({position.x, height, position.z}, ahead, clock.frameTime, blendHeight, false);
  if (!transitionFromHeight && descent.elapsed >= descent.duration) descent.fast = false;
}

void Running::ShakeCamera(StumbleType, StumbleHorizontalHit, StumbleVerticalHit, const std::string&) {
  camera_->shake->Shake();
}

// ---- what the player does

void Running::HandleSwipe(SwipeDir swipeDir) {
  if (!intro_) ApplySwipe(swipeDir);
}

void Running::HandleDoubleTap() {
  if (!intro_) Helmet::Instance().StartFromStock();
}

// ---- what the runner is on

void Running::UpdateRunPosition(Object&) {
  // If the ray hits nothing, or a tag that isn't in the table, the old position stays. If that is
  // `air` and the runner is grounded, Begin asks again in the next frame.
  const RayHit below = Physics::Raycast(character_->characterModel->object().position(), {0, -1, 0});
  if (!below) return;
  for (const Surface& surface : surfaces) {
    if (surface.tag != below.collider->object().tag) continue;
    currentRunPosition = surface.position;
    if (surface.vehicle) OnLandedOnVehicle(*below.collider);
  }
}

void Running::OnLandedOnVehicle(Collider& vehicle) {
  constexpr std::size_t remembered = 6;
  if (Helmet::Instance().IsActive && std::ranges::find(grindedTrains_, &vehicle) == grindedTrains_.end()) {
    // The oldest entry makes room for the new one, so a vehicle can count again after six others
    // have been counted.
    if (grindedTrains_.size() == remembered) grindedTrains_.erase(grindedTrains_.begin());
    grindedTrains_.emplace_back(vehicle);
    ++GameStats::Instance().grindedTrains;
  }
  // This is outside the helmet check: a landing counts for the task without a helmet too, and also
  // on a vehicle that is already in the list.
  TasksManager::Instance().PlayerDidThis(TaskTarget::LandOnTrainInRow, 1);
}

void Running::UpdateRunStateMeters() {
  GameStats& stats = GameStats::Instance();
  const float distance = game_->currentSpeed() * clock.frameTime;
  if (currentRunPosition == RunPositions::air) {
    stats.metersFly += distance;
    // Metres in the air don't count for a lane.
    return;
  }
  float* const lanes[] = {&stats.metersRunLeftTrack, &stats.metersRunCenterTrack, &stats.metersRunRightTrack};
  // An index outside the three lanes adds no lane metres, but the surface metres below still
  // count. Buses, cars and flower beds have lane metres only.
  if (character_->trackIndex >= 0 && character_->trackIndex < 3) *lanes[character_->trackIndex] += distance;
  if (currentRunPosition == RunPositions::ground) stats.metersRunGround += distance;
  if (currentRunPosition == RunPositions::station) stats.metersRunStation += distance;
  if (currentRunPosition == RunPositions::train || currentRunPosition == RunPositions::movingTrain)
    stats.metersRunTrain += distance;
}

// ---- a pause that freezes the runner's pose

void Running::OnPause(bool pause) {
  Pause = pause;
  ClipPlayer& runnerAnimation = *CharacterRendering::Instance()->characterAnimation();
  if (pause) {
    for (ClipState* state : runnerAnimation.States()) {
      // A clip that still waits in the queue isn't enabled and has no progress to restore. Its
      // name is enough to queue it again.
      const bool queued = state->name().ends_with("Queued Clone");
      if (state->enabled()) frozenClips_.push_back({state, {}, state->time()});
      else if (queued) frozenClips_.push_back({state, state->clip()->name, 0});
      state->SetEnabled(false);
    }
    runnerAnimation.Sample();
    return;
  }
  for (const FrozenClip& each : frozenClips_) {
    if (!each.clip.empty()) {
      runnerAnimation.QueueCrossFade(each.clip, 0.2f);
    } else if (each.state) {
      each.state->SetTime(each.time);
      each.state->SetEnabled(true);
    }
  }
  // The next pause must start with an empty list, or it would bring back old poses.
  frozenClips_.clear();
}

}  // namespace play
