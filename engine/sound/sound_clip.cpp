/*
 * Turns an OGG file into a SoundClip. Read() decodes a short file completely, but keeps a long one
 * encoded for the mixer to stream. The loop start is checked last, against the final sample count.
 */
#include "engine/sound/sound_clip.h"

#include <stdexcept>

#include "engine/core/numbers.h"
#include "engine/core/text.h"
#include "engine/sound/sound_stream.h"

namespace play {

DEFINE_ASSET(SoundClip, ".ogg")

namespace {

constexpr int maxDecodedSeconds = 10;  // a minute of music would take 11 MB

std::vector<std::int16_t> Decode(SoundStream& stream) {
  std::vector<std::int16_t> decoded;
  const int slice = 16384, channels = stream.channels();
  // Each pass grows the vector by a full slice and trims it to what was read; the last one reads 0
  // and adds nothing.
  for (int read = slice; read > 0;) {  // up to the real end, whatever length the file claims
    const std::size_t size = decoded.size();
    decoded.resize(size + static_cast<std::size_t>(slice * channels));
    read = stream.Read(decoded.data() + size, slice);
    decoded.resize(size + static_cast<std::size_t>(read * channels));
  }
  decoded.shrink_to_fit();
  return decoded;
}

}  // namespace

std::shared_ptr<SoundClip> SoundClip::Read(const AssetSource& source) {
  SoundStream stream(source.bytes);
  auto clip = std::make_shared<SoundClip>();
  // Without a slash, rfind returns npos, and adding 1 wraps to 0. For "sounds/door.ogg", begin is
  // 7 and the length 11 - 7 = 4: "door".
  const std::size_t begin = source.path.rfind('/') + 1;
  clip->name = source.path.substr(begin, source.path.rfind('.') - begin);
  clip->sampleRate = stream.sampleRate();
  clip->channels = stream.channels();
  if (clip->channels > 2)
    throw std::runtime_error(Format("it has {0} channels; a sound has one or two", clip->channels));
  clip->sampleCount = stream.sampleCount();
  const std::string loopStart = stream.Tag("LOOPSTART");
  // At 48000 Hz the limit is 480000 samples; exactly ten seconds is still decoded.
  if (clip->sampleCount > static_cast<std::int64_t>(maxDecodedSeconds) * clip->sampleRate) {
    clip->encoded = source.bytes;
  } else {
    clip->decoded = Decode(stream);
    clip->sampleCount = static_cast<std::int64_t>(clip->decoded.size()) / clip->channels;
  }
  if (clip->sampleCount == 0) throw std::runtime_error("it is empty");
  if (!loopStart.empty()) {
    const std::optional<std::int64_t> sample = ParseLong(loopStart);
    if (!sample || *sample < 0 || *sample >= clip->sampleCount)
      throw std::runtime_error("its tag LOOPSTART names no sample of it: " + loopStart);
    clip->loopStart = *sample;
  }
  return clip;
}

}  // namespace play
