/*
 * Sets up a sound source from the clip's settings and plays it, with volume and pitch drawn afresh
 * at each call.
 */
#include "game/presentation/audioclipinfo.h"

#include "engine/core/random.h"
#include "game/presentation/audioplayer.h"

namespace play {

void AudioClipInfo::PlayOn(SoundSource& source, bool loop) const {
  if (!Clip) return;
  source.clip = Clip;
  source.loop = loop;
  source.rolloff = Rollof;
  // A draw of 0.8 at effect volume 0.5 gives 0.4.
  source.SetVolume(random.From(minVolume).UpTo(maxVolume) * AudioPlayer::Instance().EffectVolume());
  source.SetPitch(random.From(minPitch).UpTo(maxPitch));
  source.Play();
}

}  // namespace play
