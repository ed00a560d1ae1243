#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <vector>

#include "engine/sound/sound_clip.h"

namespace play {

/// How a source is heard at its listener.
struct Sounding {
  float gain = 1;
  float side = 0;  // -1 left to 1 right
  float pitch = 1;
  float cutoff = 0;  // Hz above which it is muffled; 0: clear
  bool loop = false;
  bool operator==(const Sounding&) const = default;
};

/// OpenAL's device and what it plays at once. Gains and sides are worked out by the caller, so that stereo clips have
/// a place as well and silent sources need no voice.
class Mixer {
 public:
  class Voice;
  static constexpr int voices = 48;

  static std::unique_ptr<Mixer> OpenDevice();         // none when the machine has no sound
  static std::unique_ptr<Mixer> OpenDeviceQuietly();  // for further tries: OpenAL says nothing of it on the terminal
  static std::unique_ptr<Mixer> OpenFile();           // gives what it plays when asked, see Render
  ~Mixer();

  /// Begins at this sample of the clip. One of the voices has to be free.
  Voice& Play(std::shared_ptr<SoundClip> clip, std::int64_t sample, const Sounding& sounding);
  void Change(Voice& voice, const Sounding& sounding);
  void Seek(Voice& voice, std::int64_t sample);  // and plays on there
  void Stop(Voice& voice);
  void LeaveToEnd(Voice& voice);  // the device lags behind the clock by what it has in its hands

  /// The sample that is being played now; -1 when nothing is any more.
  std::int64_t Sample(const Voice& voice) const;

  void SetVolume(float volume);
  void SetPaused(bool paused);
  bool Lost() const;
  void Feed();  // decodes the long clips ahead; each frame

  static constexpr int rate = 48000;
  void Render(std::span<std::int16_t> stereo);  // the next samples, left and right in turn

 private:
  struct Context;
  struct Buffer;
  explicit Mixer(std::shared_ptr<Context> context);
  void Attach(Voice& voice, std::int64_t sample);
  void FeedOne(Voice& voice);
  void Release(Voice& voice);

  std::shared_ptr<Context> context_;
  std::vector<std::unique_ptr<Voice>> voices_;
  unsigned filter_ = 0;
  float volume_ = 1;
};

}  // namespace play
