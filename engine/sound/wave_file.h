#pragma once

#include <cstdint>
#include <cstdio>
#include <span>
#include <string>

namespace play {

/// Stereo samples of 16 bits that are written as they come.
class WaveFile {
 public:
  /// Throws std::runtime_error when it can't be written. `goesOn`: behind what it has.
  WaveFile(const std::string& path, int rate, bool goesOn);
  ~WaveFile();
  void Write(std::span<const std::int16_t> stereo);

 private:
  void WriteHead();  // tells the length, so it is written again at the end
  std::FILE* file_ = nullptr;
  int rate_;
};

}  // namespace play
