#pragma once

#include "engine/content/assets.h"
#include "engine/core/fields.h"
#include "engine/sound/sound_source.h"

namespace play {

/// A sound that is a little different each time.
struct AudioClipInfo {
  RECORD(AudioClipInfo, Clip, minPitch, maxPitch, minVolume, maxVolume, Rollof)
  Asset<SoundClip> Clip;
  float minPitch = 0.8f, maxPitch = 1.1f;
  float minVolume = 0.5f, maxVolume = 0.7f;
  Rolloff Rollof = Rolloff::Linear;

  void SetUp(SoundSource& source) const;
  void PlayOn(SoundSource& source, bool loop = false) const;  // as loud as the player wants effects
};

}  // namespace play
