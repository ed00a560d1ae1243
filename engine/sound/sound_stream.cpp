/*
 * Lets libvorbisfile decode from a block of memory by giving it callbacks that behave like fread,
 * fseek and ftell. The constructor opens the data and throws if that fails; after that, Seek()
 * picks a sample and Read() continues from there in 16-bit PCM. The bytes are borrowed, so no
 * close callback is passed.
 */
#include "engine/sound/sound_stream.h"

#include <cstdio>
#include <cstring>
#include <stdexcept>
#define OV_EXCLUDE_STATIC_CALLBACKS
#include <vorbis/vorbisfile.h>

namespace play {

struct SoundStream::Decoder {
  std::span<const std::byte> file;
  std::size_t position = 0;
  OggVorbis_File vorbis{};

  static std::size_t Read(void* to, std::size_t size, std::size_t count, void* self) {
    Decoder& decoder = *static_cast<Decoder*>(self);
    // The subtraction can't wrap around, because Seek() and Read() keep `position` within the
    // file's size; at the end it yields 0 bytes.
    const std::size_t bytes = std::min(size * count, decoder.file.size() - decoder.position);
    std::memcpy(to, decoder.file.data() + decoder.position, bytes);
    decoder.position += bytes;
    return size > 0 ? bytes / size : 0;
  }
  static int Seek(void* self, ogg_int64_t offset, int from) {
    Decoder& decoder = *static_cast<Decoder*>(self);
    const auto size = static_cast<ogg_int64_t>(decoder.file.size());
    const ogg_int64_t position = offset + (from == SEEK_SET   ? 0
                                           : from == SEEK_CUR ? static_cast<ogg_int64_t>(decoder.position)
                                                              : size);
    // The end itself is allowed: vorbisfile seeks there to learn the file's length. A refused seek
    // leaves the position as it was.
    if (position < 0 || position > size) return -1;
    decoder.position = static_cast<std::size_t>(position);
    return 0;
  }
  static long Tell(void* self) { return static_cast<long>(static_cast<Decoder*>(self)->position); }
};

SoundStream::SoundStream(std::span<const std::byte> file) : decoder_(std::make_unique<Decoder>()) {
  decoder_->file = file;
  if (ov_open_callbacks(decoder_.get(), &decoder_->vorbis, nullptr, 0,
                        {Decoder::Read, Decoder::Seek, nullptr, Decoder::Tell}) != 0)
    throw std::runtime_error("it isn't a sound in OGG Vorbis");
}

SoundStream::~SoundStream() { ov_clear(&decoder_->vorbis); }

int SoundStream::sampleRate() const { return static_cast<int>(ov_info(&decoder_->vorbis, -1)->rate); }
int SoundStream::channels() const { return ov_info(&decoder_->vorbis, -1)->channels; }
// ov_pcm_total() returns a negative code on failure, which becomes 0 here.
std::int64_t SoundStream::sampleCount() const { return std::max<std::int64_t>(ov_pcm_total(&decoder_->vorbis, -1), 0); }

std::string SoundStream::Tag(const char* name) const {
  const char* text = vorbis_comment_query(ov_comment(&decoder_->vorbis, -1), name, 0);
  return text ? text : "";
}

void SoundStream::Seek(std::int64_t sample) { ov_pcm_seek(&decoder_->vorbis, sample); }

// ov_read() often delivers less than it is asked for, so this loops until the buffer is full or
// the data ends. `to` needs room for maxSamples times channels() values. In stereo a sample takes
// 4 bytes, so 4096 bytes count as 1024 samples.
int SoundStream::Read(std::int16_t* to, int maxSamples) {
  const int sampleSize = channels() * 2;
  int read = 0;
  while (read < maxSamples) {
    int section = 0;
    const long bytes = ov_read(&decoder_->vorbis, reinterpret_cast<char*>(to) + read * sampleSize,
                               (maxSamples - read) * sampleSize, 0, 2, 1, &section);
    if (bytes == OV_HOLE) continue;  // skips a damaged page
    if (bytes <= 0) break;
    read += static_cast<int>(bytes) / sampleSize;
  }
  return read;
}

}  // namespace play
