#pragma once

#include "engine/content/assets.h"
#include "engine/core/component.h"
#include "engine/sound/sound_clip.h"

namespace play {

class SoundSource;

/// Ticks while a score counts up.
class ScoreCounterSoundPlayer : public Component {
 public:
  COMPONENT(ScoreCounterSoundPlayer, scoreSound, vipSound, volume, stepDelay)
  Asset<SoundClip> scoreSound, vipSound;
  float volume = 0.3f;
  float stepDelay = 0.0625f;  // seconds between two ticks

  void PlayCoinSound(float countFactor);  // starts ticking, or changes the pitch: each 1 is an octave
  void StopScoreSound();                  // ends with a high tick
  void PlayVipSound();
  void StopVipSound();

  void Created() override;
  void Disabled() override { isTicking_ = false; }

 private:
  Routine Tick();
  void Play(const Asset<SoundClip>& clip, float pitch);
  Ref<SoundSource> scoreSource_;
  float octave_ = 0;
  bool isTicking_ = false;
};

}  // namespace play
