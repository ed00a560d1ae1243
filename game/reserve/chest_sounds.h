#pragma once

#include "game/reserve/sound_loops.h"

namespace play {

/// A jingle that a chest's animation can start. The SoundManager's music fades out for it.
class ChestSound : public OwnSound {
 public:
  COMPONENT(ChestSound, clip, volume, pauseTime, fadeUpTime)
  ACTIONS(ChestSound, Play, Stop)
  Asset<SoundClip> clip;
  float volume = 1, pauseTime = 3, fadeUpTime = 4;

  void Created() override { MakeSource(clip, volume, false, 0.5f); }
  void Play() override;
  void Stop() override { OwnSound::Stop(); }
};

class ChestOpenSound : public ChestSound {
 public:
  COMPONENT(ChestOpenSound)
};

class ChestShowSound : public ChestSound {
 public:
  COMPONENT(ChestShowSound)
};

}  // namespace play
