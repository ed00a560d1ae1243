#pragma once

#include "engine/content/assets.h"
#include "engine/core/component.h"
#include "engine/core/enumeration.h"
#include "engine/motion/key_curve.h"
#include "engine/sound/sound_clip.h"

namespace play {

ENUMERATION(Rolloff, Logarithmic, Linear, Custom)

/// Plays a clip at its object's position. It keeps playing while the game is paused, and ends when it is disabled.
class SoundSource : public Component {
 public:
  COMPONENT(SoundSource, clip, volume_, spatialBlend_, pitch_, loop, autoPlay, minDistance, maxDistance, rolloff,
            rolloffCurve, bypassEffects)
  ACTIONS(SoundSource, Play, Pause, Stop)
  Asset<SoundClip> clip;  // setting another clip stops the sound; the new clip begins with the next Play()
  bool loop = false;
  bool autoPlay = false;   // whenever it is enabled
  float minDistance = 80;  // full volume up to this distance; in a run, the runner is closer than that
  float maxDistance = 700;
  Rolloff rolloff = Rolloff::Logarithmic;  // Logarithmic: half as loud at twice the distance, and never silent
  KeyCurve rolloffCurve;                   // for Custom: volume by distance, where 1 is `maxDistance`
  bool bypassEffects = false;              // isn't muffled by the LowPass on its object

  // Setting a value that isn't a finite number logs an error and changes nothing.
  float volume() const;  // 0 to 1
  void SetVolume(float volume);
  float spatialBlend() const;  // 0: sounds the same everywhere; 1: fades and pans with its position
  void SetSpatialBlend(float blend);
  float pitch() const;  // also the speed; 1: as recorded
  void SetPitch(float pitch);

  void Play();  // a source that is playing starts over; any other begins at time()
  void Pause();
  void Stop();  // and rewinds
  bool IsPlaying() const;

  float length() const { return clip ? clip->length() : 0; }  // in seconds, at pitch 1
  float time() const;
  void SetTime(float seconds);
  int sample() const;
  void SetSample(int sample);

  void Enabled() override;
  void Disabled() override;

 private:
  friend class SoundSystem;
  enum class State { Stopped, Playing, Paused };
  void ApplyClip();              // if `clip` has changed, stops the old clip
  bool Advance(double seconds);  // moves on by this time; false: the clip has ended
  void Set(float& value, float to, const char* name);

  float volume_ = 1;
  float spatialBlend_ = 0;
  float pitch_ = 1;
  State state_ = State::Stopped;
  std::shared_ptr<SoundClip> currentClip_;  // the clip that `state_` and `position_` belong to
  double position_ = 0;                     // in samples
  unsigned seekCount_ = 0;                  // how often it has begun, or jumped to another sample
};

}  // namespace play
