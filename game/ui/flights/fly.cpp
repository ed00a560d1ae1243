#include "game/ui/flights/fly.h"

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/maths.h"
#include "game/presentation/audio/audio_player.h"

namespace play {

DEFINE(Fly)

Particles& Fly::FreeEffect() {
  if (!std::exchange(isPlaying_, true)) return *fly;
  if (!fly2_) fly2_ = Copy(*fly, fly->object().parent());
  return *fly2_;
}

Routine Fly::Begain() {
  if (start) start->Play();
  Particles& effect = FreeEffect();
  effect.spaceObject = target;
  effect.Emit(count);
  co_await Frames(maxVelocityFrame);

  AudioPlayer::Instance().PlaySound("prop_fly", false);
  for (float frame = 1; frame - 1 < slowVelocityFrame; ++frame) {
    const float braking = frame / slowVelocityFrame * velocityRate;
    for (Particles::Particle& each : effect.Live()) each.velocity = Lerp(each.velocity, {}, braking * braking);
    co_await NextFrame();
  }
  for (float frame = 0; frame < minVelocityFrame; ++frame) co_await NextFrame();

  for (float pull = 0; pull < 1;) {
    const float before = std::exchange(pull, pull + clock.realFrameTime / duration);
    for (Particles::Particle& each : effect.Live()) each.position = Lerp(each.position, {}, pull * pull);
    if (end && before <= whenPlayEnd && pull > whenPlayEnd) {
      if (target) end->object().SetPosition(target->position());
      end->Play();
    }
    co_await NextFrame();
  }
  AudioPlayer::Instance().StopSound("prop_fly");
  co_await NextFrame();
  if (&effect == fly.get()) isPlaying_ = false;
  effect.Clear();
}

void Fly::Clear() {
  if (std::exchange(isPlaying_, false)) AudioPlayer::Instance().StopSound("prop_fly");
  for (Particles* effect : {fly.get(), fly2_.get()})
    if (effect) effect->Clear();
}

}  // namespace play
