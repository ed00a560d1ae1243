/*
 * Supplies the pooled copies with which one sound can overlap itself. Retain claims a copy and
 * starts it, and Release stops it and frees it for reuse.
 */
#include "game/presentation/audio/audio_sound_recycle.h"

#include "engine/core/fields.h"
#include "engine/sound/sound_source.h"

namespace play {

DEFINE(AudioSoundRecycle)

void AudioRecycleItem::Retain() {
  isUsing_ = true;
  audio->Stop();
  audio->Play();
}
void AudioRecycleItem::Release() {
  audio->Stop();
  isUsing_ = false;
}

std::unique_ptr<AbsRecycleItem> AudioSoundRecycle::NewRecycleItem(Object& copy) {
  return std::make_unique<AudioRecycleItem>(copy.Get<SoundSource>());
}

// With a max of 20 and 3 copies present, 17 are added.
void AudioSoundRecycle::WarmUp() {
  while (static_cast<int>(recycleItems().size()) < max && origGo) Instantiate();
}
void AudioSoundRecycle::Pause() {
  for (const auto& item : recycleItems()) static_cast<AudioRecycleItem&>(*item).audio->Pause();
}
void AudioSoundRecycle::Stop() {
  for (const auto& item : recycleItems()) static_cast<AudioRecycleItem&>(*item).audio->Stop();
}

}  // namespace play
