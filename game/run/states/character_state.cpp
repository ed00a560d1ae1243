/*
 * Holds the tools that the runner's states share. A state with its own path takes the runner over
 * with TakeControl or LaunchRunner. It can then use Advance, PlaceRunner and FollowRunner to move
 * z, the object and the camera in turn, and gives the runner back with ReleaseControl or
 * EndLaunch. Created must run first, because the other methods use its pointers unchecked.
 */
#include "game/run/states/character_state.h"

#include <algorithm>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/physics/character_controller.h"
#include "game/presentation/models/character_model.h"
#include "game/run/camera/character_camera.h"
#include "game/run/game.h"
#include "game/run/game_stats.h"
#include "game/run/runner/character.h"
#include "game/track/coins/coin_line.h"
#include "game/track/laying/track_controller.h"
#include "game/track/powerups/character_attachment_collection.h"
#include "game/track/powerups/helmet.h"

namespace play {

DEFINE(CharacterState)

void CharacterState::Created() {
  game_ = FindOne<Game>(*this);
  character_ = Character::Instance();
  camera_ = CharacterCamera::Instance();
}

Routine CharacterState::Begin() { co_await NextFrame(); }

void CharacterState::Steer(SwipeDir swipeDir, float length) const {
  if (swipeDir != SwipeDir::Left && swipeDir != SwipeDir::Right) return;
  // Dividing by the speed makes a lane change cover the same distance at any speed: a length of 60
  // takes 0.5 seconds at speed 120. The speed must not be 0.
  character_->ChangeTrack(swipeDir == SwipeDir::Left ? -1 : 1, length / game_->currentSpeed());
}

// ---- states with a path of their own

void CharacterState::TakeControl() const {
  // Clears the jump flags and the vertical speed, so that an old jump doesn't go on after this
  // state.
  character_->ResetJump();
  character_->IsGrounded.Set(false);
  if (character_->isStumbling) character_->StopStumble();
  // Stays off until ReleaseControl, so each TakeControl needs one.
  character_->characterController()->collides = false;
}

void CharacterState::ReleaseControl() const { character_->characterController()->collides = true; }

void CharacterState::LaunchRunner() const {
  TakeControl();
  character_->ResetOneway();
  character_->characterModel->HideBlobShadow();
  ++GameStats::Instance().pickedUpPowerups;
  CoinLineManager::Instance()->ToggleLines(true);
  // EndLaunch resumes the attachments.
  game_->attachment().PauseInFlypackMode();
  camera_->SetStartPositionY(camera_->object().position().y);
  camera_->SetCameraTransition(CameraFollowMode::SpringUp, 1);
}

void CharacterState::EndLaunch() const {
  constexpr float seconds = 0.3f;  // for the camera's return, unless the next state moves it in another way
  ReleaseControl();
  camera_->SetCameraTransition(CameraFollowMode::FlyDown, seconds);
  game_->attachment().Resume();
}

void CharacterState::Advance(float speed) const {
  game_->HandleControls();
  // Changes only the number. The object itself moves in PlaceRunner, which should therefore come
  // afterwards.
  character_->z += speed * clock.frameTime;
}

void CharacterState::PlaceRunner(float height) const {
  // The height counts from the track at this place, not from zero.
  const glm::vec3 below = TrackController::Instance()->GetPosition(character_->x, character_->z);
  character_->object().SetPosition(below + glm::vec3(0, height, 0));
}

void CharacterState::FollowRunner() const { FollowRunner(character_->object().position().y); }
// The height is for the camera alone, so it can differ from the runner's own.
void CharacterState::FollowRunner(float height) const {
  const glm::vec3 position = character_->object().position();
  camera_->UpdatePosition({position.x, height, position.z}, {1, 0, 0, 0}, clock.frameTime, false, false);
  game_->UpdateMeters();
  game_->LayTrackChunks();
}

float CharacterState::BoostedSpeed(float speed) const {
  // The helmet can only raise the speed: with a level speed of 150, 100 becomes 150 and 200 stays.
  return Helmet::Instance().IsActive ? std::max(speed, game_->currentHelmLevelSpeed) : speed;
}

}  // namespace play
