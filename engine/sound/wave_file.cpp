/*
 * Writes a WAV file whose header needs a length that is known only at the end. The constructor
 * gives a new file a first header, Write() appends samples, and the destructor writes the header
 * again with the final size.
 */
#include "engine/sound/wave_file.h"

#include <cstring>
#include <stdexcept>

#include "engine/core/log.h"

namespace play {

namespace {

constexpr long headerSize = 44;

}  // namespace

WaveFile::WaveFile(const std::string& path, int sampleRate, bool append) : sampleRate_(sampleRate) {
  // "rb+" keeps the contents and, unlike "ab", allows writing over the header. It fails for a
  // missing file, which the next line then creates.
  if (append) file_ = std::fopen(path.c_str(), "rb+");
  if (!file_) file_ = std::fopen(path.c_str(), "wb");
  if (!file_)
    throw std::runtime_error("The sound can't be written to " + path +
                             "; name a file in a folder that is there with --sound FILE.");
  std::fseek(file_, 0, SEEK_END);
  if (std::ftell(file_) < headerSize) WriteHeader();
}

WaveFile::~WaveFile() {
  WriteHeader();
  // Read before fclose(), which ends the stream; fclose() can still fail when it flushes the last
  // samples.
  const bool failed = std::ferror(file_) != 0;
  if (std::fclose(file_) != 0 || failed) LogError("The sound couldn't be written whole; is the disk full?");
}

void WaveFile::Write(std::span<const std::int16_t> stereo) { std::fwrite(stereo.data(), 2, stereo.size(), file_); }

void WaveFile::WriteHeader() {
  std::fseek(file_, 0, SEEK_END);
  // A file of 4044 bytes holds 4000 bytes of samples; an empty one gives 0 instead of a negative
  // size.
  const auto size = static_cast<std::uint32_t>(std::max(std::ftell(file_), headerSize) - headerSize);
  const auto sampleRate = static_cast<std::uint32_t>(sampleRate_);
  struct {
    char riff[4] = {'R', 'I', 'F', 'F'};
    std::uint32_t fileSize;
    char wave[8] = {'W', 'A', 'V', 'E', 'f', 'm', 't', ' '};
    std::uint32_t formatSize = 16;
    std::uint16_t audioFormat = 1, channels = 2;
    std::uint32_t sampleRate, byteRate;
    std::uint16_t blockAlign = 4, bits = 16;
    char data[4] = {'d', 'a', 't', 'a'};
    std::uint32_t dataSize;
  } header{.fileSize = size + static_cast<std::uint32_t>(headerSize) - 8,
           .sampleRate = sampleRate,
           .byteRate = sampleRate * 4,
           .dataSize = size};
  static_assert(sizeof header == headerSize);
  std::fseek(file_, 0, SEEK_SET);
  std::fwrite(&header, 1, sizeof header, file_);
  // Returns to the end, so that the next samples don't overwrite earlier ones.
  std::fseek(file_, 0, SEEK_END);
}

}  // namespace play
