#pragma once

#include <cstdint>
#include <cstdio>
#include <span>
#include <string>

namespace play {

/// A WAV file of 16-bit stereo samples, which are written as they come.
class WaveFile {
 public:
  /// Throws std::runtime_error if the file can't be written. `append`: appends to an existing file.
  WaveFile(const std::string& path, int sampleRate, bool append);
  ~WaveFile();
  void Write(std::span<const std::int16_t> stereo);

 private:
  void WriteHeader();  // the header contains the length, so it is written again at the end
  std::FILE* file_ = nullptr;
  int sampleRate_;
};

}  // namespace play
