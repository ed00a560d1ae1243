/*
 * Runs the ride in the mine car. Begin loops once a frame: it sets the speed, slides the car in,
 * handles input, moves the runner and updates the camera. Swipes, landings, stairs and crashes
 * arrive as separate calls and work with the loop through shared flags such as canSteer_ and
 * inStair. The ride itself, marked by isActive, outlasts the state: Leave only stops the effects,
 * and EndMineCar ends the ride.
 */
#include "game/run/states/mine_car.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/maths.h"
#include "engine/core/the_one.h"
#include "engine/draw/particles.h"
#include "engine/physics/character_controller.h"
#include "engine/physics/physics.h"
#include "game/presentation/audio/audio_player.h"
#include "game/presentation/effects/speed_stripes.h"
#include "game/presentation/models/character_model.h"
#include "game/run/game.h"
#include "game/run/game_stats.h"
#include "game/run/layers.h"
#include "game/run/runner/character.h"
#include "game/startup/init_assets.h"
#include "game/track/obstacles/mine_black_cat_controller.h"
#include "game/track/powerups/character_attachment_collection.h"
#include "game/track/powerups/coin_magnet.h"

namespace play {

DEFINE(MineCar)

namespace {

constexpr glm::vec3 behindRunner{0, 2.5f, -20}, underRunner{0, 2.5f, 0};  // positions of the car
constexpr float getInSpeed = 0.8f;                                        // of the clip in which the runner gets in

}  // namespace

MineCar* MineCar::Instance() { return TheOne<MineCar>(); }
bool MineCar::HasRunner() {
  const MineCar* car = Instance();
  return car && car->isActive;
}

void MineCar::Created() {
  GroundState::Created();
  // Stays registered outside a ride too, so the handler checks isActive itself.
  character_->OnLanding.Add(this, &MineCar::OnLanding);
}

/// In a new ride, the car first slides in from behind.
Routine MineCar::Begin() {
  game_->ResetEnemy();
  ResetTunnel();
  character_->characterModel->mineCar->SetActive(true);
  // Read before isActive is set below. It is true if the state has been left and entered again
  // without EndMineCar, and then the powers aren't cleared again.
  const bool continues = isActive;
  if (!continues) GetIn();
  isActive = true;
  AudioPlayer::Instance().PlaySound("mine_loop", false);
  InitAssets::Instance()->SetSkyFogRate(0);

  // A continued ride starts at the end of the slide, so the car is under the runner from the first
  // frame.
  float riding = continues ? intoCarAllTime / getInSpeed : 0, descending = 0;  // seconds
  for (;; co_await NextFrame()) {
    if (inStair) descending += clock.frameTime;
    // On stairs the speed rises with the time spent there. From 120 to a maximum of 200 in 2
    // seconds, it is 160 after one.
    game_->SetCurrentSpeed(inStair ? Lerp(speedBeforeDescent_, mineMaxSpeed, descending / toMaxSpeedTime)
                                   : game_->currentLevelSpeed);
    SlideCarIn(riding += clock.frameTime);
    game_->UpdateMeters();
    game_->LayTrackChunks();
    game_->HandleControls();
    character_->ApplyGravity();
    character_->MoveForward();
    character_->CheckInAirJump();
    // Last, because the camera needs the position that the runner has reached in this frame.
    UpdateCamera();
  }
}

/// Getting into the car ends the board, the super shoes and the raft.
void MineCar::GetIn() {
  CharacterAttachmentCollection& powerups = game_->attachment();
  powerups.Resume();
  powerups.StopWithNoEndinginMineCar();
  powerups.Update();
  GameStats::Instance().MineCarClearPowerups();
  Helmet::Instance().HardReset();
  // Swipes are ignored until SlideCarIn has brought the car under the runner.
  canSteer_ = false;
  OnMineCarStart();
}

void MineCar::SlideCarIn(float seconds) {
  // If intoCarAllTime is 2, progress is 0.4 after one second, with the car 12 units behind, and 1
  // after 2.5 seconds. A time of zero puts the car in place at once, without a division by zero.
  const float progress = intoCarAllTime > 0 ? seconds * getInSpeed / intoCarAllTime : 1;
  character_->characterModel->mineCar->SetLocalPosition(Lerp(behindRunner, underRunner, progress));
  if (progress >= 1) canSteer_ = true;
}

/// The camera stays at the height of the rails while the runner jumps, even on a descent.
void MineCar::UpdateCamera() {
  glm::vec3 position = character_->object().position();
  position.y = 0.5f + (inStair ? GetStairYAtZ(position.z) : 0);
  UpdateCameraProgress();
  // The height limit has to be set before UpdatePosition, so that it applies in the same frame.
  KeepCameraBelowCeiling();
  camera_->UpdatePosition(position, {1, 0, 0, 0}, clock.frameTime, true, false);
}

void MineCar::HandleSwipe(SwipeDir swipeDir) {
  if (!canSteer_ || inStair || IntoNewCar) return;
  // Only a change of lane makes this sound, not a jump, a roll or a wall.
  if (ApplySwipe(swipeDir)) AudioPlayer::Instance().PlaySound("mine_side", true);
}

void MineCar::HandleCriticalHit(bool isShake) {
  GroundState::HandleCriticalHit(isShake);
  // A routine of its own, because the loop in Begin isn't stepped once another state is current.
  Start(RollBack());
}

/// The runner has hit an obstacle, and the front of the car is already inside it. So the car rolls back with the runner
/// until it is in front of the obstacle.
Routine MineCar::RollBack() {
  constexpr float maxTime = 0.2f, speed = 80;
  // Rolls back about 16 units at most (0.2 seconds at 80), and stops early if the runner is no
  // longer dead.
  for (float time = 0; time < maxTime && game_->isDead && HasObstacleInside(); time += clock.frameTime) {
    character_->characterController()->Move({0, -0.01f, -speed * clock.frameTime});
    // The controller was moved directly, so Character::z has to be brought back in line with it.
    character_->z = character_->object().position().z;
    co_await NextFrame();
  }
}

bool MineCar::HasObstacleInside() const {
  constexpr float toFront = 9.5f;
  return std::ranges::any_of(std::array{2, 6, 12}, [&](float height) {
    const glm::vec3 from = character_->object().position() + glm::vec3(0, height, 0);
    // Looks at all hits, because a collider on the Default layer, which doesn't count, may be in
    // front of an obstacle.
    return std::ranges::any_of(Physics::RaycastAll(from, {0, 0, 1}, toFront), [](const RayHit& hit) {
      return hit.collider->object().layer != Layers::Instance().Default;
    });
  });
}

void MineCar::OnLanding(Object&) {
  if (!isActive) return;
  if (Particles* sparks = character_->characterModel->mineCarLandingParticle.get()) sparks->Play();
  AudioPlayer::Instance().PlaySound("mine_landing", true);
}

void MineCar::StartDownstair(float stairLength, float slopeOfTunnel) {
  GroundState::StartDownstair(stairLength, slopeOfTunnel);
  // The base class ignores the stairs while another state is current, and then there is no descent
  // to speed up.
  if (!inStair) return;
  // The value from which Begin raises the speed.
  speedBeforeDescent_ = game_->currentSpeed();
  if (SpeedStripes* stripes = SpeedStripes::Instance()) stripes->MineStartSpeedUp();
  if (const MineBlackCatController* setPiece = MineBlackCatController::Instance()) setPiece->HideMineCar();
  OnMineCarSpeedUp();
}

void MineCar::Leave() {
  GroundState::Leave();
  AudioPlayer::Instance().StopSound("mine_loop");
  if (SpeedStripes* stripes = SpeedStripes::Instance()) stripes->MineStopSpeedUp();
}

void MineCar::EndMineCar(bool isInGameExit) {
  // Makes repeated calls harmless: OnMineCarStop is raised once for each ride.
  if (!std::exchange(isActive, false)) return;
  IntoNewCar = false;
  if (isInGameExit) LeaveCarBehind();
  else character_->characterModel->mineCar->SetActive(false);
  OnMineCarStop();
  CoinMagnet::Instance().CheckMagentMineCarEnd(isInGameExit);
}

/// The car stays where it is until the camera has passed it.
Routine MineCar::StandStill() {
  constexpr float outOfSight = 60;
  const Ref<Object> car = character_->characterModel->mineCar;
  const glm::vec3 position = car->position();
  while (car->active() && std::abs(character_->z - position.z) < outOfSight) {
    // The car belongs to the runner's model and would move along with it, so it is put back in
    // every frame.
    car->SetPosition(position);
    co_await NextFrame();
  }
  // If a new ride has begun meanwhile, the same car is in use again and has to stay visible.
  if (game_->characterState() != this) car->SetActive(false);
}

}  // namespace play
