#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <vector>

#include "engine/sound/sound_clip.h"

namespace play {

/// How the listener hears a source.
struct VoiceSettings {
  float gain = 1;
  float pan = 0;  // -1 left to 1 right
  float pitch = 1;
  float cutoff = 0;  // Hz above which it is muffled; 0: clear
  bool loop = false;
  bool operator==(const VoiceSettings&) const = default;
};

/// OpenAL's device, and the voices that it plays at the same time. The caller works out the gain and pan of each
/// voice, so that stereo clips can have a position, too, and the loudest sources can be chosen.
class Mixer {
 public:
  class Voice;
  static constexpr int maxVoices = 48;

  static std::unique_ptr<Mixer> OpenDevice();         // null if the machine has no sound device
  static std::unique_ptr<Mixer> OpenDeviceQuietly();  // for retries: keeps OpenAL's messages off the terminal
  static std::unique_ptr<Mixer> OpenLoopback();       // Render() gets the sound instead of a device
  ~Mixer();

  /// Plays the clip from this sample on. At least one voice has to be free.
  Voice& Play(std::shared_ptr<SoundClip> clip, std::int64_t sample, const VoiceSettings& settings);
  void Change(Voice& voice, const VoiceSettings& settings);
  void Seek(Voice& voice, std::int64_t sample);  // plays on from this sample
  void Stop(Voice& voice);
  void LetFinish(Voice& voice);  // for a clip that has ended by the clock: the device is a little behind

  /// The sample that is being played; -1 when the clip has ended.
  std::int64_t CurrentSample(const Voice& voice) const;

  void SetVolume(float volume);
  void SetPaused(bool paused);
  bool IsDisconnected() const;
  void Update();  // decodes long clips a little ahead; call it every frame

  static constexpr int sampleRate = 48000;
  void Render(std::span<std::int16_t> stereo);  // fills in the next samples, left and right in turn

 private:
  struct Context;
  struct Buffer;
  explicit Mixer(std::shared_ptr<Context> context);
  void QueueSlices(Voice& voice);
  void Release(Voice& voice);

  std::shared_ptr<Context> context_;
  std::vector<std::unique_ptr<Voice>> voices_;
  unsigned filter_ = 0;
  float volume_ = 1;
};

}  // namespace play
