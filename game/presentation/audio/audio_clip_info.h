#pragma once

#include "engine/content/assets.h"
#include "engine/core/fields.h"
#include "engine/sound/sound_source.h"

namespace play {

/// A sound whose pitch and volume are chosen at random by each call of SetUp or PlayOn. The sounds of the AudioPlayer
/// are set up only once, at the start of the program.
struct AudioClipInfo {
  RECORD(AudioClipInfo, Clip, minPitch, maxPitch, minVolume, maxVolume, Rollof)
  Asset<SoundClip> Clip;
  float minPitch = 0.8f, maxPitch = 1.1f;
  float minVolume = 0.5f, maxVolume = 0.7f;
  Rolloff Rollof = Rolloff::Linear;

  void SetUp(SoundSource& source) const;
  void PlayOn(SoundSource& source, bool loop = false) const;  // at the player's volume for effects
};

}  // namespace play
