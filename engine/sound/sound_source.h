#pragma once

#include "engine/content/assets.h"
#include "engine/core/component.h"
#include "engine/core/enumeration.h"
#include "engine/motion/key_curve.h"
#include "engine/sound/sound_clip.h"

namespace play {

ENUMERATION(Rolloff, Logarithmic, Linear, Custom)

/// Plays a clip at its object's place. It goes on in game pauses, and ends when it is switched off.
class SoundSource : public Component {
 public:
  COMPONENT(SoundSource, clip, volume_, spatialBlend_, pitch_, loop, autoPlay, nearest, farthest, rolloff, rolloffCurve,
            bypassEffects)
  ACTIONS(SoundSource, Play, Pause, Stop)
  Asset<SoundClip> clip;  // another one is heard from the next Play() on; the old one ends
  bool loop = false;
  bool autoPlay = false;  // at each activation
  float nearest = 80;     // up to here it is as loud as it gets: the runner, seen from the camera
  float farthest = 700;
  Rolloff rolloff = Rolloff::Logarithmic;  // logarithmic: half as loud at twice the distance, and never silent
  KeyCurve rolloffCurve;                   // of a custom one: loudness by distance, in parts of `farthest`
  bool bypassEffects = false;              // isn't muffled by the LowPass on its object

  // What is no number leaves the value as it was.
  float volume() const;  // 0 to 1
  void SetVolume(float volume);
  float spatialBlend() const;  // 0: the same everywhere, 1: fades and pans with its place
  void SetSpatialBlend(float blend);
  float pitch() const;  // and speed; 1 as recorded
  void SetPitch(float pitch);

  void Play();  // from the start, after Pause() or a set time from there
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
  friend class Sounds;
  enum class State { Stopped, Playing, Paused };
  void TakeClip();
  bool Pass(double seconds);  // false: it has ended
  void Set(float& value, float to, const char* name);

  float volume_ = 1;
  float spatialBlend_ = 0;
  float pitch_ = 1;
  State state_ = State::Stopped;
  std::shared_ptr<SoundClip> playing_;  // what `state_` and `place_` are about
  double place_ = 0;                    // in samples
  unsigned jumps_ = 0;                  // how often it was set to another place
};

}  // namespace play
