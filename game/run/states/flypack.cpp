/*
 * Flies the runner over the track, after a jetpack pickup or as a head start. Begin runs the
 * phases in a fixed order: TakeOff registers the timer, LayFlight uses it to lay the track and
 * work out the cruise time, and then Climb and Cruise move the runner frame by frame until Land
 * changes to running. Leave undoes the changes at whatever point the flight ends, guarded by
 * isActive. Apart from the flight, three groups of pickups are created once and then shown or
 * hidden.
 */
#include "game/run/states/flypack.h"

#include <algorithm>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/maths.h"
#include "engine/core/random.h"
#include "engine/core/the_one.h"
#include "engine/draw/particles.h"
#include "engine/physics/capsule_collider.h"
#include "game/profile/player_info.h"
#include "game/run/camera/character_camera.h"
#include "game/run/game.h"
#include "game/run/game_stats.h"
#include "game/run/runner/character.h"
#include "game/run/states/air_pickups.h"
#include "game/run/states/running.h"
#include "game/startup/init_assets.h"
#include "game/track/coins/bound_jump_coins.h"
#include "game/track/coins/coin_line.h"
#include "game/track/coins/in_air_coins_manager.h"
#include "game/track/laying/track_controller.h"
#include "game/track/pickups/i_pickup.h"
#include "game/track/powerups/character_attachment_collection.h"

namespace play {

DEFINE(Flypack)

Flypack* Flypack::Instance() { return TheOne<Flypack>(); }

void Flypack::Created() {
  CharacterState::Created();
  game_->OnStageMenuSequence.Add(this, &Flypack::ResetPickups);
  // Without the template, the three references stay empty, which PlacePickups and ResetPickups
  // allow for.
  if (!HeadstartPickupPrefab) return;
  for (Ref<AirPickups>& group : headstartPickups_)
    group = Copy(*HeadstartPickupPrefab->root, &object()).Get<AirPickups>();
}

Routine Flypack::Begin() {
  const bool underground = character_->isInsideLomtra();
  TakeOff();
  const float speed =
      headStart ? PlayerInfo::Instance().GetPowerupSpeed(powerType) : game_->currentLevelSpeed * speedup;
  // Has to follow TakeOff, because a flight with a picked-up jetpack reads its length from timer_.
  const float cruiseSeconds = LayFlight(speed);
  game_->SetCurrentSpeed(speed);
  co_await Climb(speed, underground);
  co_await Cruise(speed, cruiseSeconds);
  Land();
}

void Flypack::TakeOff() {
  // From here on, Leave has something to undo.
  isActive = true;
  TakeControl();
  character_->ResetOneway();
  GameStats& stats = GameStats::Instance();
  if (powerType != PropType::headstart2000) ++stats.pickedUpPowerups;
  timer_ = stats.RegisterPowerup(powerType);
  game_->attachment().PauseInFlypackMode();
  OnStart(headStart);
  CoinLineManager::Instance()->ClearTopLevelLines();
  BoundJumpCoinManager::Instance()->ClearTopLevelLines();
  // The collider is off for the climb only. Climb turns it on again, and so does Leave if the
  // flight ends earlier.
  character_->characterCollider->SetEnabled(false);
}

/// Lays the track below the flight and a landing piece after it. The flight ends there, so its length depends on the
/// pieces.
float Flypack::LayFlight(float speed) {
  // For example, 10 seconds left on the timer plus 1.5 for the climb, at speed 200, plan 2300
  // units.
  const float planned =
      headStart ? PlayerInfo::Instance().GetPowerupDuration(powerType) : timer_->timeLeft + flyAheadDuration;
  const float toLanding = TrackController::Instance()->LayJetpackPieces(character_->z, planned * speed);
  // If the landing is 2400 units away and the normalized speed is 1, the flight covers 2350. The
  // climb takes 300 of them, so the coins begin after 500 and extend over 1850, and the cruise
  // lasts 2050 / 200 = 10.25 seconds.
  const float distance = toLanding - stopBeforeLandingChunkDistance * game_->NormalizedGameSpeed();
  const float climb = speed * flyAheadDuration;
  if (!headStart)
    InAirCoinsManager::Instance()->Spawn(character_->z + climb + coinOffset, distance - climb - coinOffset, flyHeight);
  return (distance - climb) / speed;
}

Routine Flypack::Climb(float speed, bool underground) {
  OnFlyAheadStart();
  camera_->SetCameraTransition(CameraFollowMode::FlyUp, flyAheadDuration);
  const float startY = character_->object().position().y;
  const float followedY = camera_->followedHeight();  // lower than the runner during a jump
  for (float time = 0; time < flyAheadDuration; co_await NextFrame()) {
    time += clock.frameTime;
    // Limited to 1, so that the last step ends exactly at flyHeight, however long the frame was.
    const float progress = std::min(time / flyAheadDuration, 1.0f), height = SmoothStep(startY, flyHeight, progress);
    // Advance comes first, because PlaceRunner uses the new z, and the camera then follows the
    // runner's final place.
    Advance(speed);
    PlaceRunner(height);
    OnFlyAheadUpdate(progress);
    if (underground && height > hitCeilingZPosition) {
      underground = false;
      BreakCeiling();
    }
    // The camera rises from its own height, not the runner's, so it doesn't jerk when the flight
    // starts in mid-jump. Both arrive at flyHeight together.
    FollowRunner(SmoothStep(followedY, flyHeight, progress));
  }
  InitAssets::Instance()->SetSkyFogRate(1);  // the stairs below may have dimmed the sky, even after BreakCeiling
  OnFlyAheadEnd();
  character_->characterCollider->SetEnabled(true);
}

void Flypack::BreakCeiling() {
  if (ceilingBrickExpolsion) ceilingBrickExpolsion->Play();
  character_->ForceLeaveLomtra();
  InitAssets::Instance()->SetSkyFogRate(1);
}

Routine Flypack::Cruise(float speed, float seconds) {
  for (float time = 0;; co_await NextFrame()) {
    time += clock.frameTime;
    const float progress = time / seconds;
    // In a cruise of 10.25 seconds, this begins after 8.2.
    if (progress > 0.8f && !activateHeadstart) OnHidTurboHeadstartButtons();
    if (progress > 0.95f && std::exchange(activateHeadstart, false)) OnDeactivateTurboHeadstart();
    Advance(speed);
    PlaceRunner(flyHeight);
    FollowRunner();
    if (time >= seconds) break;  // after the last move; running continues in the next frame
  }
}

void Flypack::Land() {
  // Comes before the change of state, because Leave then sets the current speed from
  // currentLevelSpeed.
  if (headStart)
    game_->ChangeCurrentSpeed(game_->speed.rampUpDuration *
                              PlayerInfo::Instance().GetPowerupLandSpeed(PropType::headstart2000));
  game_->ChangeState(Running::Instance());
}

void Flypack::Leave() {
  // A second call, or one before the first step of Begin, does nothing.
  if (!std::exchange(isActive, false)) return;
  camera_->SetCameraTransition(CameraFollowMode::FlyDown, flyAfterDuration);
  OnStop();
  ReleaseControl();
  character_->characterCollider->SetEnabled(true);
  InAirCoinsManager::Instance()->ReleaseCoins();
  // Ends the timer too when the flight is cut short.
  timer_->timeLeft = 0;
  game_->SetCurrentSpeed(game_->currentLevelSpeed);
  game_->attachment().Resume();
}

// ---- the choice at the end of a head start

void Flypack::PlacePickups(float z) {
  if (!headStart || !HeadstartPickupPrefab) return;
  std::array<std::size_t, 3> kinds{0, 1, 2};
  // Shuffles the kinds, so that each lane gets a different one. If both draws are 0, {0, 1, 2}
  // becomes {2, 1, 0} and then {1, 2, 0}.
  for (int last = 2; last > 0; --last) std::swap(kinds[last], kinds[random.Below(last + 1)]);
  for (std::size_t lane = 0; lane < headstartPickups_.size(); ++lane) {
    AirPickups& group = *headstartPickups_[lane];
    // The lanes are at x = -20, 0 and 20. The pickups are 5 below the flight and 70 before the
    // landing piece.
    group.Show(*group.pickups().at(kinds[lane]), {20 * static_cast<float>(lane) - 20, flyHeight - 5, z - 70});
  }
}

void Flypack::ResetPickups() {
  for (const Ref<AirPickups>& group : headstartPickups_)
    if (group) group->Hide();
}

}  // namespace play
