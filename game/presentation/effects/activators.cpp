/*
 * Switches sounds, renderers and clip players on and off with their piece of track. Each activator
 * but Mirror ends its Created with OnDeactivate, so its part stays silent or hidden until
 * OnActivate. The plural ones collect their parts once, in Created, and reuse that list;
 * RendererActivator and AnimationActivator look theirs up at each call.
 */
#include "game/presentation/effects/activators.h"

#include "engine/core/fields.h"
#include "engine/core/random.h"
#include "engine/draw/renderer.h"
#include "engine/motion/clip_player.h"
#include "engine/sound/sound_source.h"
#include "game/presentation/audio/audio_player.h"

namespace play {

DEFINE(AudioSourceActivator)
DEFINE(RendererActivator)
DEFINE(RenderersActivator)
DEFINE(AnimationActivator)
DEFINE(AnimationsActivator)
DEFINE(Mirror)

namespace {

// The player is enabled before it plays, and End undoes this in reverse. Both accept null, so
// callers needn't check.
void Begin(ClipPlayer* player) {
  if (!player) return;
  player->SetEnabled(true);
  player->Play();
}
void End(ClipPlayer* player) {
  if (!player) return;
  player->Stop();
  player->SetEnabled(false);
}

}  // namespace

void AudioSourceActivator::Created() {
  if (!audioSource) audioSource = GetBelow<SoundSource>(true);
  BaseO::Created();
  OnDeactivate();
}
void AudioSourceActivator::OnActivate() {
  if (!audioSource) return;
  audioSource->Play();
  audioSource->SetVolume(AudioPlayer::EffectVolume());
}
void AudioSourceActivator::OnDeactivate() {
  if (audioSource) audioSource->Stop();
}

void RendererActivator::Created() {
  BaseO::Created();
  OnDeactivate();
}
void RendererActivator::OnActivate() {
  if (Renderer* renderer = Get<Renderer>()) renderer->SetEnabled(true);
}
void RendererActivator::OnDeactivate() {
  if (Renderer* renderer = Get<Renderer>()) renderer->SetEnabled(false);
}

void RenderersActivator::Created() {
  // The list must be filled before OnDeactivate, which hides what is in it. Renderers added below
  // later are not switched.
  for (Renderer* each : GetAllBelow<Renderer>()) renderers_.emplace_back(each);
  BaseO::Created();
  OnDeactivate();
}
void RenderersActivator::Show(bool visible) {
  for (const Ref<Renderer>& each : renderers_)
    if (each) each->SetEnabled(visible);
}

void AnimationActivator::Created() {
  BaseO::Created();
  OnDeactivate();
}
void AnimationActivator::OnActivate() { Begin(Get<ClipPlayer>()); }
void AnimationActivator::OnDeactivate() { End(Get<ClipPlayer>()); }

void AnimationsActivator::Created() {
  for (ClipPlayer* each : GetAllBelow<ClipPlayer>()) animations_.emplace_back(each);
  BaseO::Created();
  OnDeactivate();
}
void AnimationsActivator::OnActivate() {
  for (const Ref<ClipPlayer>& each : animations_) Begin(each.get());
}
void AnimationsActivator::OnDeactivate() {
  for (const Ref<ClipPlayer>& each : animations_) End(each.get());
}

void Mirror::OnActivate() {
  // Half of the calls leave the children alone. The others negate the current x, so swaps add up:
  // a child at 2 goes to -2 and, at the next swap, back to 2.
  if (random.Below(2) == 1) return;
  for (Object* child : object().children()) {
    const glm::vec3 position = child->localPosition();
    child->SetLocalPosition({-position.x, position.y, position.z});
  }
}

}  // namespace play
