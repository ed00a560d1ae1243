#include "engine/core/fields.h"
#include "engine/sound/sound_source.h"
#include "game/presentation/audio/sound_loops.h"

namespace play {

/// A jingle that a chest's clip can start; the music of the SoundManager gives way to it.
class ChestOpenSound : public OwnSound {
 public:
  COMPONENT(ChestOpenSound, clip, volume, pauseTime, fadeUpTime)
  ACTIONS(ChestOpenSound, Play, Stop)
  Asset<SoundClip> clip;
  float volume = 1, pauseTime = 3, fadeUpTime = 4;

  void Created() override { MakeSource(clip, volume, false, 0.5f); }
  void Play() override {
    OwnSound::Play();
    FadeMusic(fadeUpTime, pauseTime);
  }
  void Stop() override { OwnSound::Stop(); }
};
DEFINE(ChestOpenSound)

class ChestShowSound : public ChestOpenSound {
 public:
  COMPONENT(ChestShowSound)
};
DEFINE(ChestShowSound)

}  // namespace play
