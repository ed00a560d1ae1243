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

/// All that plays. Sources go by the engine's clock, with a device or without; the loudest of them get a voice of it.
class Sounds : public Listener {
 public:
  Sounds();
  ~Sounds() override;

  void OpenDevice();  // without one it stays silent until one comes
  /// Writes what would be heard into a WAV file, for each frame exactly its length. `goesOn`: behind what it has.
  void OpenFile(const std::string& path, bool goesOn = false);

  float volume = 1;  // of everything

  void Join(SoundSource& source);  // it plays now
  void Hear(SoundListener& listener);

 private:
  struct Playing {
    Ref<SoundSource> source;
    Mixer::Voice* voice = nullptr;    // none: too many louder ones, or no device
    const SoundClip* clip = nullptr;  // that the voice plays
    unsigned jumps = 0;               // of the source, as it was in the last frame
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
  void HoldDevice();  // while the game is away
  void LookAfterDevice();

  std::vector<Playing> playing_;
  Ref<SoundListener> listener_;
  glm::mat4 ears_{1};  // from the world to where the listener is or was
  std::unique_ptr<Mixer> mixer_;
  std::unique_ptr<WaveFile> file_;
  double untilWritten_ = 0;  // of a sample that belongs to the next frame
  double time_ = 0;          // up to which it has played
  double nextTry_ = 0;       // to find a device in place of a lost or missing one; 0: none is looked for
  bool held_ = false;
};

inline Global<Sounds> sounds;

}  // namespace play
