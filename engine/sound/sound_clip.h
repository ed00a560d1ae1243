#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/content/assets.h"

namespace play {

/// A sound from content/. Short clips are decoded when they are loaded, long ones while they play.
class SoundClip {
 public:
  static std::shared_ptr<SoundClip> Read(const AssetSource& source);

  std::string name;  // the file's name, without folder and extension
  int sampleRate = 48000;
  int channels = 1;  // 1 or 2; `sampleCount` is for one channel
  std::int64_t sampleCount = 0;
  std::int64_t loopStart = 0;  // where a loop continues after the end; from the file's tag LOOPSTART

  float length() const { return static_cast<float>(static_cast<double>(sampleCount) / sampleRate); }  // in seconds

  std::vector<std::int16_t> decoded;  // only for a short clip
  Bytes encoded;                      // the OGG file, only for a long clip
  std::shared_ptr<void> onDevice;     // the mixer's copy of a short clip
};

}  // namespace play
