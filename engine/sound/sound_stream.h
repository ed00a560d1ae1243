#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string>

namespace play {

/// Decodes an OGG file in memory, slice by slice.
class SoundStream {
 public:
  /// Throws std::runtime_error with the reason if the file can't be read. The bytes have to outlive this object.
  explicit SoundStream(std::span<const std::byte> file);
  ~SoundStream();

  int sampleRate() const;
  int channels() const;
  std::int64_t sampleCount() const;         // of each channel, as the file claims
  std::string Tag(const char* name) const;  // such as "LOOPSTART"; empty if the file doesn't have it

  void Seek(std::int64_t sample);
  /// Returns how many samples of each channel it has read; 0 at the end.
  int Read(std::int16_t* to, int maxSamples);

 private:
  struct Decoder;
  std::unique_ptr<Decoder> decoder_;
};

}  // namespace play
