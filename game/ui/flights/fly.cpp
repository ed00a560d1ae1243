/*
 * Runs a burst of particles through free flight, braking, rest and a pull into the target, all in
 * real time. The particles live in the target's space, so pulling them to the zero position brings
 * them to the target, even if it moves. Two effects allow overlapping flights: `fly` is lent out
 * under a flag, and a copy serves while it is taken. A flight returns `fly` at its end, and Clear
 * returns it after a stopped one.
 */
#include "game/ui/flights/fly.h"

#include <algorithm>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/frame_rate_independence.h"
#include "engine/core/maths.h"
#include "game/presentation/audio/audio_player.h"

namespace play {

DEFINE(Fly)

Particles& Fly::TakeFreeEffect() {
  if (!std::exchange(flyIsTaken_, true)) return *fly;
  // The copy is made on first need and then kept for later overlaps.
  if (!secondFly_) secondFly_ = Copy(*fly, fly->object().parent());
  return *secondFly_;
}

Routine Fly::Begain() {
  if (start) start->Play();
  Particles& effect = TakeFreeEffect();
  effect.spaceObject = target;
  effect.Emit(count);
  constexpr double frame = 1 / 60.0;
  co_await RealSeconds(maxVelocityFrame * frame);

  AudioPlayer::Instance().PlaySound("prop_fly", false);
  for (float elapsed = 0; elapsed < slowVelocityFrame;) {
    // Counts frames of 1/60 s whatever the real rate: at 30 fps each pass adds 2, so 12 frames
    // take 6 passes.
    elapsed += 60 * clock.realFrameTime;
    const float braking = std::min(elapsed / slowVelocityFrame, 1.0f) * velocityRate;
    const float factor = LerpFactor(braking * braking, clock.realFrameTime);
    for (Particles::Particle& each : effect.LiveParticles()) each.velocity = Lerp(each.velocity, {}, factor);
    co_await NextFrame();
  }
  co_await RealSeconds(minVelocityFrame * frame);

  for (float pull = 0; pull < 1;) {
    const float before = std::exchange(pull, pull + clock.realFrameTime / duration);
    const float factor = LerpFactor(pull * pull, clock.realFrameTime);
    for (Particles::Particle& each : effect.LiveParticles()) each.position = Lerp(each.position, {}, factor);
    // True in a single pass, the one that crosses the threshold: with 0.45, a step from 0.44 to
    // 0.46 plays `end` once.
    if (end && before <= whenPlayEnd && pull > whenPlayEnd) {
      if (target) end->object().SetPosition(target->position());
      end->Play();
    }
    co_await NextFrame();
  }
  AudioPlayer::Instance().StopSound("prop_fly");
  co_await NextFrame();
  // A flight on the copy must not release `fly`, which another flight may still be using.
  if (&effect == fly.get()) flyIsTaken_ = false;
  effect.Clear();
}

void Fly::Clear() {
  if (std::exchange(flyIsTaken_, false)) AudioPlayer::Instance().StopSound("prop_fly");
  for (Particles* effect : {fly.get(), secondFly_.get()})
    if (effect) effect->Clear();
}

}  // namespace play
