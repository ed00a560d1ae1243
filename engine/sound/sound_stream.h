#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string>

namespace play {

/// Decodes an OGG file that lies in memory, slice by slice.
class SoundStream {
 public:
  /// Throws std::runtime_error with the reason when it can't be read. The bytes have to stay as long as this lives.
  explicit SoundStream(std::span<const std::byte> file);
  ~SoundStream();

  int rate() const;  // samples a second
  int channels() const;
  std::int64_t samples() const;             // of each channel, as the file says
  std::string Tag(const char* name) const;  // "LOOPSTART"; empty without it

  void Seek(std::int64_t sample);
  /// Gives as many samples of each channel as it could read; 0 at the end.
  int Read(std::int16_t* to, int samples);

 private:
  struct Decoder;
  std::unique_ptr<Decoder> decoder_;
};

}  // namespace play
