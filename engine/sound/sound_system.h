#pragma once

#include <glm/mat4x4.hpp>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/global.h"
#include "engine/core/ref_target.h"
#include "engine/sound/mixer.h"

namespace play {

class SoundListener;
class SoundSource;
class WaveFile;

/// Everything that plays. Sources follow the engine's clock, even without a sound device. If there is a device, its
/// voices go to the loops and long clips first, and then to the loudest sounds.
class SoundSystem : public RefTarget {
 public:
  SoundSystem();
  ~SoundSystem() override;

  void OpenDevice();  // without a device, the game stays silent until there is one
  /// Writes what would be heard into a WAV file, with the exact length of each frame. `append`: appends to the file.
  void RecordTo(const std::string& path, bool append = false);

  float volume = 1;  // of everything

  void Add(SoundSource& source);  // called when a source begins to play
  void SetListener(SoundListener& listener);

 private:
  struct PlayingSource {
    Ref<SoundSource> source;
    Mixer::Voice* voice = nullptr;    // null: no device, or no free voice
    const SoundClip* clip = nullptr;  // the clip that the voice plays
    unsigned seekCount = 0;           // the source's `seekCount_` in the last frame
    VoiceSettings settings;
    float priority = 0;
  };
  void Advance();  // once a frame
  void AdvanceSources(double seconds);
  void Record(double seconds);  // into the file
  void StopVoice(PlayingSource& playing);
  void AssignVoices();
  void UpdateVoice(PlayingSource& playing);
  VoiceSettings SettingsOf(const SoundSource& source) const;
  void PauseDevice(double seconds);  // silences the device while the application is paused
  void CheckDevice();                // notices that the device is gone, and looks for a new one

  std::vector<PlayingSource> playing_;
  Ref<SoundListener> listener_;
  glm::mat4 worldToListener_{1};  // from world space to the listener's; without a listener, it keeps its last value
  std::unique_ptr<Mixer> mixer_;
  std::unique_ptr<WaveFile> file_;
  double unwrittenSamples_ = 0;  // the fraction of a sample that is left for the next frame
  double time_ = 0;              // the real time up to which everything has been played
  double nextTry_ = 0;           // when to look for a new device; 0: not needed
  bool devicePaused_ = false;
};

inline Global<SoundSystem> soundSystem;

}  // namespace play
