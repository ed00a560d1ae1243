/*
 * Places particle effects and sets how they play. ParticleFollow moves in LateStep while Show
 * keeps it active, and damps only x; y and z are copied from the target. The other components act
 * on the Particles beside or below them.
 */
#include "game/presentation/effects/particle_effects.h"

#include <cmath>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/maths.h"
#include "engine/draw/particles.h"
#include "game/run/game.h"

namespace play {

DEFINE(ParticleFollow)
DEFINE(PaticlesHelper)
DEFINE(SetParticleZVelo)
DEFINE(LianYiPs)

// ---- ParticleFollow

void ParticleFollow::Created() { object().SetActive(false); }
void ParticleFollow::Enabled() { speed_ = 0; }

void ParticleFollow::Show(bool visible) {
  // Moved before it is activated, so the effect doesn't glide in from where it was last shown.
  if (visible && Target) object().SetPosition(Target->position());
  object().SetActive(visible);
  SetEnabled(visible);
}

void ParticleFollow::LateStep() {
  if (!Target) return;
  const glm::vec3 to = Target->position();
  const float from = object().position().x;
  float x = SmoothDamp(from, to.x, speed_, TweenTime, clock.frameTime);
  // A NaN stored as the position would feed into the next step, so x stays put and the damping
  // starts again from rest.
  if (std::isnan(x)) {
    speed_ = 0;
    x = from;
  }
  object().SetPosition({x, to.y, to.z});
}

// ---- PaticlesHelper

void PaticlesHelper::Play() {
  isPlaying_ = true;
  for (Particles* each : GetAllBelow<Particles>()) each->Play();
}
void PaticlesHelper::Stop() {
  for (Particles* each : GetAllBelow<Particles>()) each->Stop();
  isPlaying_ = false;
}

// ---- SetParticleZVelo

void SetParticleZVelo::Created() {
  particles_ = Get<Particles>();
  if (!particles_) Destroy(this);
}

void SetParticleZVelo::Step() {
  object().SetRotation({1, 0, 0, 0});
  const Game* game = Game::Instance();
  // At speed 20 and multiplier 0.5 the factor is 10. Without a Game the last factor stays.
  if (game) particles_->speedFactor = game->currentSpeed() * _speedMultiplier;
}

// ---- LianYiPs

void LianYiPs::Show(float x, float y, float z) {
  object().SetPosition({x, y, z});
  if (Particles* ripple = Get<Particles>()) ripple->Play();
}

}  // namespace play
