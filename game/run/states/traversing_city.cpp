/*
 * Swaps the city while the runner is in a portal, then hands over to Running or MineCar. Leaving
 * the mine happens in one step and in view; other changes wait for a flash to cover them. On the
 * way into the mine, the runner first runs, and GetIntoCar starts the ride a moment later.
 */
#include "game/run/states/traversing_city.h"

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/the_one.h"
#include "game/presentation/runner/character_rendering.h"
#include "game/progression/missions/tasks_manager.h"
#include "game/run/camera/camera_culling.h"
#include "game/run/camera/character_camera.h"
#include "game/run/game.h"
#include "game/run/runner/character.h"
#include "game/run/states/mine_car.h"
#include "game/run/states/running.h"
#include "game/track/laying/track_controller.h"

namespace play {

DEFINE(TraversingCity)

TraversingCity* TraversingCity::Instance() { return TheOne<TraversingCity>(); }

void TraversingCity::Created() {
  CharacterState::Created();
  game_->OnStageMenuSequence.Add(this, &TraversingCity::CancelCar);
}

Routine TraversingCity::Begin() {
  TasksManager::Instance().PlayerDidThis(TaskTarget::EnterPortalAmount, 1);
  if (static_cast<int>(game_->preCityType) == MineCar::MineCityOrder) ChangeInSight();
  else co_await ChangeBehindFlash();
  ChangeToNextState();
}

/// The work is spread over three frames. The runner continues shortly before the flash begins to fade.
Routine TraversingCity::ChangeBehindFlash() {
  const FadeData& fade = cameraCulling->SetToAndThenBack();
  if (fade.fadeInDuration > 0) co_await Seconds(fade.fadeInDuration);
  // With an `onDuration` of 0.5, the runner continues 0.4 seconds after the fade-in.
  const double end = clock.gameTime + fade.onDuration - 0.1;
  // The runner comes out on the ground. A jump that the player asked for before the portal no longer makes sense.
  character_->verticalSpeed = 0;
  character_->inAirJump = false;
  TrackController& track = *TrackController::Instance();
  track.isTrackHidden = true;
  track.SetCharacterPosition(track.ChangeToNextCity());
  co_await NextFrame();
  // The camera is reset a frame after the runner was moved, from the new position.
  camera_->Reset(character_->object().position(), {1, 0, 0, 0}, true);
  co_await NextFrame();
  Arrive();
  // The track is shown again only after Arrive has laid the new city's chunks.
  track.isTrackHidden = false;
  co_await NextFrame();
  co_await Until([end] { return clock.gameTime >= end; });
}

void TraversingCity::ChangeInSight() {
  TrackController::Instance()->ChangeToNextCity();
  glm::vec3 position = character_->object().position();
  position.y = character_->lastGroundedY;  // the camera doesn't follow a jump
  camera_->Reset(position, {1, 0, 0, 0}, true);
  Arrive();
}

void TraversingCity::Arrive() {
  game_->LayTrackChunks();
  // This must follow ChangeToNextCity, so that snow and water fit the new city. Without a city,
  // both are off.
  const City* city = TrackController::Instance()->GetCurrentCity();
  CharacterRendering::Instance()->ActivateSnow(city && city->allowSnow);
  character_->allowWater = city && city->allowWaterPs;
}

void TraversingCity::ChangeToNextState() {
  const City* city = TrackController::Instance()->GetCurrentCity();
  const bool intoMine = city && city->order == MineCar::MineCityOrder;
  // A ride goes on in the next city, unless that is the mine: there the runner starts on foot and
  // gets into a car again.
  if (MineCar::HasRunner() && !intoMine) return game_->ChangeState(MineCar::Instance());
  game_->ChangeState(Running::Instance());
  if (intoMine) Start(GetIntoCar());
}

Routine TraversingCity::GetIntoCar() {
  co_await RealSeconds(0.1);
  // Real time also passes during a pause, so the delay alone could end while the game is paused.
  co_await Until([this] { return !game_->isPaused(); });
  // During the wait, the runner may have died or changed to another state, which the car must not
  // interrupt.
  if (game_->characterState() == Running::Instance() && !game_->isDead) game_->ChangeState(MineCar::Instance());
}

}  // namespace play
