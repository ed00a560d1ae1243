/*
 * Gives a SoundSource its clip and a random volume and pitch, and can play it at once.
 */
#include "game/presentation/audio/audio_clip_info.h"

#include "engine/core/random.h"
#include "game/presentation/audio/audio_player.h"

namespace play {

void AudioClipInfo::SetUp(SoundSource& source) const {
  source.clip = Clip;
  source.rolloff = Rollof;
  source.SetVolume(random.From(minVolume).UpTo(maxVolume));
  source.SetPitch(random.From(minPitch).UpTo(maxPitch));
}

void AudioClipInfo::PlayOn(SoundSource& source, bool loop) const {
  if (!Clip) return;
  SetUp(source);
  source.loop = loop;
  // Scales the volume that SetUp drew, so it must come afterwards: 0.6 at half volume gives 0.3.
  source.SetVolume(source.volume() * AudioPlayer::EffectVolume());
  source.Play();
}

}  // namespace play
