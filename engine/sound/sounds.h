#pragma once

#include <glm/mat4x4.hpp>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/global.h"
#include "engine/core/listener.h"
#include "engine/sound/mixer.h"

namespace play {

class SoundListener;
class SoundSource;
class WaveFile;

/// Everything that plays. Sources follow the engine's clock, even without a sound device. If there is a device, its
/// voices go to the loops and long clips first, and then to the loudest sounds.
class Sounds : public Listener {
 public:
  Sounds();
  ~Sounds() override;

  void OpenDevice();  // without a device, the game stays silent until there is one
  /// Writes what would be heard into a WAV file, with the exact length of each frame. `goesOn`: appends to the file.
  void OpenFile(const std::string& path, bool goesOn = false);

  float volume = 1;  // of everything

  void Join(SoundSource& source);  // called when a source begins to play
  void Hear(SoundListener& listener);

 private:
  struct Playing {
    Ref<SoundSource> source;
    Mixer::Voice* voice = nullptr;    // null: no device, or no free voice
    const SoundClip* clip = nullptr;  // the clip that the voice plays
    unsigned jumps = 0;               // the source's `jumps_` in the last frame
    Sounding sounding;
    float rank = 0;
  };
  void Advance();  // once a frame
  void PassTime(double seconds);
  void Write(double seconds);
  void Silence(Playing& playing);
  void ChooseHeard();
  void Voice(Playing& playing);
  Sounding SoundingOf(const SoundSource& source) const;
  void HoldDevice();  // silences the device while another page or application is in front
  void LookAfterDevice();

  std::vector<Playing> playing_;
  Ref<SoundListener> listener_;
  glm::mat4 ears_{1};  // from world space to the listener's; without a listener, it keeps its last value
  std::unique_ptr<Mixer> mixer_;
  std::unique_ptr<WaveFile> file_;
  double untilWritten_ = 0;  // the fraction of a sample that is left for the next frame
  double time_ = 0;          // the real time up to which everything has been played
  double nextTry_ = 0;       // when to look for a new device; 0: not needed
  bool held_ = false;
};

inline Global<Sounds> sounds;

}  // namespace play
