#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/content/assets.h"

namespace play {

/// A sound of content/. Short ones lie decoded in memory, long ones as their file.
class SoundClip {
 public:
  static std::shared_ptr<SoundClip> Read(const AssetSource& source);

  std::string name;  // of its file, without folder and extension
  int rate = 48000;  // samples a second
  int channels = 1;  // 1 or 2; samples are counted for each
  std::int64_t samples = 0;
  std::int64_t loopStart = 0;  // where a loop goes on after the end; the file's tag LOOPSTART

  float length() const { return static_cast<float>(static_cast<double>(samples) / rate); }  // in seconds

  std::vector<std::int16_t> decoded;  // empty: a long one
  Bytes file;                         // of a long one
  std::shared_ptr<void> onDevice;     // what the mixer keeps of a short one
};

}  // namespace play
