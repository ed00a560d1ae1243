/*
 * Runs the particle effects that surround the runner. Created picks the snow and the stars, and
 * Initialize then ties the effects to the runner's figure and to the events of the game. After
 * that, Step carries the snow, clouds and stars along the track, while the other methods start and
 * stop single effects on request. Initialize has to come first, since landing, splash and ripples
 * read character_ without a null check. Effects that content leaves out are skipped.
 */
#include "game/presentation/runner/character_rendering_effects.h"

#include "engine/core/fields.h"
#include "engine/draw/particles.h"
#include "game/presentation/audio/audio_player.h"
#include "game/presentation/effects/device_info.h"
#include "game/presentation/effects/particle_effects.h"
#include "game/presentation/models/character_model.h"
#include "game/run/game.h"
#include "game/run/runner/character.h"
#include "game/run/states/mine_car.h"
#include "game/run/world.h"
#include "game/track/laying/track_controller.h"

namespace play {

DEFINE(CharacterRenderingEffects)

namespace {

constexpr float effectSeconds = 1.5f;  // how long the celebration and the splash are shown
constexpr float rippleAhead = 15;

}  // namespace

void CharacterRenderingEffects::Created() {
  const PerformanceLevel level = DeviceInfo::Instance().performanceLevel;
  if (_showSnow) currentSnow_ = level == PerformanceLevel::High ? _snow : _snowLow;
  // Without _showSnow, currentSnow_ is null here, so neither object matches it and both are
  // switched off. Otherwise only the one for this device stays on.
  for (const OptionalRef<Particles>& snow : {_snow, _snowLow})
    if (snow) snow->object().SetActive(snow == currentSnow_);
  if (!_stars) return;
  _stars->SetActive(_showStars);
  starsPosition_ = _stars->position();
}

void CharacterRenderingEffects::Initialize(CharacterModel& characterModel) {
  Game& game = *Game::Instance();
  game.OnStageMenuSequence.Add(this, &CharacterRenderingEffects::DeactivateSnow);
  game.OnIntroRun.Add(this, &CharacterRenderingEffects::OnIntroRun);
  character_ = Character::Instance();

  for (const OptionalRef<ParticleFollow>& phase : {flypackParticleStart, flypackParticleIng, flypackParticleEnd})
    if (phase) phase->Target = characterModel.flypackCloudPosition;
  if (speedupFollow) speedupFollow->Target = characterModel.object();
  if (jumpRollFollow) jumpRollFollow->Target = characterModel.footJoint;
  if (bumpPs) bumpPs->object().SetParent(&characterModel.object());
  // Step uses only x and y of this position and takes z from the runner.
  if (currentSnow_) snowPosition_ = currentSnow_->object().position();
  if (CelebratePS) {
    CelebratePS->SetParent(&characterModel.object());
    CelebratePS->SetLocalPosition({0, 0, 0});
    CelebratePS->SetLocalRotation({1, 0, 0, 0});
    CelebratePS->SetActive(false);
  }
  if (FallIntoWaterPS) FallIntoWaterPS->SetActive(false);
}

void CharacterRenderingEffects::Step() {
  // Null until Initialize has run, and there is nothing to follow before that.
  if (!character_) return;
  if (currentSnow_ && snowActive_) {
    currentSnow_->object().SetPosition({snowPosition_.x, snowPosition_.y, character_->z + _zOffset});
    const bool isUnderRoof = character_->isInsideLomtra() || MineCar::HasRunner();  // mine cars are always in the mine
    // The rate drops to 0 instead of the snow being stopped, so snowActive_ stays set and the snow
    // comes back by itself in the first step outside.
    currentSnow_->rateFactor = isUnderRoof ? 0.0f : 1.0f;
  }
  if (clouds) clouds->object().SetPosition({0, 0, character_->z});
  // The z from the scene serves as a distance ahead: stars placed at z 200 are at 1200 when the
  // runner is at 1000.
  if (_stars && _showStars) _stars->SetPosition({starsPosition_.x, starsPosition_.y, character_->z + starsPosition_.z});
}

// ---- the jetpack, and speed

void CharacterRenderingEffects::ShowFlypack(const ParticleFollow* phase) {
  // Null ends the flight effects: the parent and all three phases are hidden and the clouds stop.
  // A phase that content leaves out also arrives as null, with the same result.
  if (flypackParticles) flypackParticles->SetActive(phase != nullptr);
  for (const OptionalRef<ParticleFollow>& each : {flypackParticleStart, flypackParticleIng, flypackParticleEnd})
    if (each) each->Show(each == phase);
  if (!clouds) return;
  // Clouds appear during the start and the middle of a flight. The end phase already stops them.
  if (phase && flypackParticleEnd != phase) clouds->Play();
  else clouds->Stop();
}
void CharacterRenderingEffects::SetStartParticlesActive() { ShowFlypack(flypackParticleStart.get()); }
void CharacterRenderingEffects::SetIngParticlesActive() { ShowFlypack(flypackParticleIng.get()); }
void CharacterRenderingEffects::SetEndParticlesActive() { ShowFlypack(flypackParticleEnd.get()); }
void CharacterRenderingEffects::StopFlypack(const glm::vec3& scale) {
  if (flypackParticles) flypackParticles->SetLocalScale(scale);
  ShowFlypack(nullptr);
}

void CharacterRenderingEffects::SetSpeedupActive() {
  // Cancels the hiding that the last dash has scheduled. If that dash ended at second 10 and a new
  // one begins at 11, the old timer would otherwise remove the new lines at 11.5.
  Stop(wind_);
  if (!speedup) return;
  speedup->SetActive(false);  // the lines start again, even if the last dash has just ended
  speedup->SetActive(true);
  if (speedupFollow) speedupFollow->Show(true);
}
/// The last lines still fly past.
void CharacterRenderingEffects::SetSpeedupDeactive() {
  if (!speedup) return;
  if (Particles* lines = speedup->GetBelow<Particles>()) lines->Stop();
  // The object stays active for effectSeconds more, because switching it off now would also remove
  // the lines that are still in view.
  wind_ = Start(HideLater(speedup.get()));
}

void CharacterRenderingEffects::SetJumpRool() {
  if (jumpRollFollow) jumpRollFollow->Show(true);
  if (jumpRoolPs) jumpRoolPs->Play();
}

void CharacterRenderingEffects::PlayLanding() {
  if (!landingPs) return;
  landingPs->object().SetPosition(character_->object().position());
  landingPs->Play();
}
void CharacterRenderingEffects::PlayBump() {
  if (bumpPs) bumpPs->Play();
}

// ---- snow

void CharacterRenderingEffects::OnIntroRun() {
  const City* city = TrackController::Instance()->GetCurrentCity();
  if (city && city->allowSnow) ActivateSnow();
}
void CharacterRenderingEffects::ActivateSnow() {
  if (snowActive_ || !currentSnow_ || InSpecialMode()) return;
  snowActive_ = true;
  currentSnow_->Play();
}
void CharacterRenderingEffects::DeactivateSnow() {
  // Reads and clears the flag in one step, so a second call does nothing. The flag is set only
  // where currentSnow_ isn't null, which is why the lines below don't test it.
  if (!std::exchange(snowActive_, false)) return;
  currentSnow_->Stop();
  currentSnow_->Clear();  // at once, since the next city is already visible
}

// ---- short effects

/// If the effect is still visible, it starts again and stays for the full time.
void CharacterRenderingEffects::ShowFor(Object* effect, RoutineHandle& timer) {
  if (!effect) return;
  // Each effect has its own timer, passed in by reference. Without this stop, an effect shown at
  // second 0 and again at 1 would vanish at 1.5 instead of 2.5.
  Stop(timer);
  effect->SetActive(false);
  effect->SetActive(true);
  timer = Start(HideLater(effect));
}
// Takes a Ref and not a plain pointer, because the routine goes on after its caller has returned.
// The reference is tested again once the wait is over.
Routine CharacterRenderingEffects::HideLater(Ref<Object> effect) {
  co_await Seconds(effectSeconds);
  if (effect) effect->SetActive(false);
}

void CharacterRenderingEffects::PlayCelebrateFX() {
  // Comes before ShowFor, which returns early on null, so the sound is heard even if there is no
  // celebration effect.
  AudioPlayer::Instance().PlaySound("UI_LevelUp", true);
  ShowFor(CelebratePS.get(), celebration_);
}

void CharacterRenderingEffects::PlayFallIntoWaterFX() { ShowFor(FallIntoWaterPS.get(), splash_); }
void CharacterRenderingEffects::SetFallIntoWaterPSPositionY(float y) {
  if (!FallIntoWaterPS) return;
  const glm::vec3 runner = character_->object().position();
  // Sits 6 above the given height, so y = 2 puts it at 8. The x and z are those of the runner at
  // the time of this call.
  FallIntoWaterPS->SetPosition({runner.x, y + 6, runner.z});
}

void CharacterRenderingEffects::PlayLianYiFX(float y) {
  if (LianYiPSes.empty()) return;
  const glm::vec3 runner = character_->object().position();
  LianYiPSes[nextRipple_]->Show(runner.x, y, runner.z + rippleAhead);
  // Wraps around, so three ripples are used in the order 0, 1, 2, 0. The check for an empty list
  // above also keeps this from dividing by zero.
  nextRipple_ = (nextRipple_ + 1) % LianYiPSes.size();
}

}  // namespace play
