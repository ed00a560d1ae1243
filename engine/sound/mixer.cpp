#include "engine/sound/mixer.h"

#define AL_ALEXT_PROTOTYPES
#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>
#include <AL/efx.h>
#include <fcntl.h>
#include <unistd.h>

#include <cmath>

#include "engine/sound/sound_stream.h"

namespace play {

namespace {

constexpr int sliceSamples = 8192;  // of a long clip: 0.17 seconds
constexpr int slices = 6;

ALenum FormatOf(const SoundClip& clip) { return clip.channels == 2 ? AL_FORMAT_STEREO16 : AL_FORMAT_MONO16; }

/// OpenAL's low-pass is a shelf filter at 5000 Hz. In decibels, it attenuates twice as much as its gain says, and the
/// more it attenuates, the lower it begins. With the gain returned here, a sound loses 3 dB at the cutoff, and 12 dB
/// more with each octave above.
float HighGain(float cutoff) {
  const float w = std::pow(cutoff / 5000, 4.0f);
  return std::sqrt(w < 1e-3f ? w : (std::sqrt(1 + 8 * w * w) - 1) / (4 * w));
}

/// Keeps the messages of OpenAL and ALSA about a missing device off the terminal: they are some ten lines each time.
class SilencedStderr {
 public:
  SilencedStderr() : savedStderr_(dup(STDERR_FILENO)) {
    const int nowhere = open("/dev/null", O_WRONLY);
    dup2(nowhere, STDERR_FILENO);
    close(nowhere);
  }
  ~SilencedStderr() {
    dup2(savedStderr_, STDERR_FILENO);
    close(savedStderr_);
  }

 private:
  int savedStderr_;
};

}  // namespace

/// Lives until the last clip has released its buffer.
struct Mixer::Context {
  ALCdevice* device = nullptr;
  ALCcontext* context = nullptr;
  ~Context() {
    if (alcGetCurrentContext() == context) alcMakeContextCurrent(nullptr);
    if (context) alcDestroyContext(context);
    if (device) alcCloseDevice(device);
  }
};

/// The samples of a short clip, in OpenAL's memory. The clip owns this as `onDevice`.
struct Mixer::Buffer {
  std::shared_ptr<Context> context;
  ALuint buffer = 0;
  ~Buffer() {
    ALCcontext* const current = alcGetCurrentContext();  // there may be another device by now
    alcMakeContextCurrent(context->context);
    alDeleteBuffers(1, &buffer);
    alcMakeContextCurrent(current);
  }
};

class Mixer::Voice {
 public:
  ALuint source = 0;
  std::shared_ptr<SoundClip> clip;
  VoiceSettings settings;
  bool inUse = false;
  int fadeOutFrames = 0;  // how many frames it still has to fade out

  // For long clips only:
  std::unique_ptr<SoundStream> stream;
  struct Slice {
    ALuint buffer = 0;
    std::int64_t begin = 0;  // the clip's sample at which it begins
    int sampleCount = 0;
  };
  std::array<Slice, slices> queue{};  // the first `queued` ones have been passed to OpenAL
  int queued = 0;
  std::int64_t nextSample = 0;  // to decode

  bool IsPlaying() const {
    ALint state = 0;
    alGetSourcei(source, AL_SOURCE_STATE, &state);
    return state == AL_PLAYING;
  }
};

std::unique_ptr<Mixer> Mixer::OpenDevice() {
  auto context = std::make_shared<Context>();
  context->device = alcOpenDevice(nullptr);
  if (context->device) context->context = alcCreateContext(context->device, nullptr);
  if (!context->context || !alcMakeContextCurrent(context->context)) return nullptr;
  return std::unique_ptr<Mixer>(new Mixer(std::move(context)));
}

std::unique_ptr<Mixer> Mixer::OpenDeviceQuietly() {
  const SilencedStderr silenced;
  return OpenDevice();
}

std::unique_ptr<Mixer> Mixer::OpenLoopback() {
  auto context = std::make_shared<Context>();
  context->device = alcLoopbackOpenDeviceSOFT(nullptr);
  const ALCint attributes[] = {ALC_FORMAT_CHANNELS_SOFT,
                               ALC_STEREO_SOFT,
                               ALC_FORMAT_TYPE_SOFT,
                               ALC_SHORT_SOFT,
                               ALC_FREQUENCY,
                               sampleRate,
                               ALC_HRTF_SOFT,
                               ALC_FALSE,
                               0};
  if (context->device) context->context = alcCreateContext(context->device, attributes);
  if (!context->context || !alcMakeContextCurrent(context->context)) return nullptr;
  return std::unique_ptr<Mixer>(new Mixer(std::move(context)));
}

Mixer::Mixer(std::shared_ptr<Context> context) : context_(std::move(context)) {
  alDistanceModel(AL_NONE);
  alGenFilters(1, &filter_);
  alFilteri(filter_, AL_FILTER_TYPE, AL_FILTER_LOWPASS);
  for (int i = 0; i < maxVoices + 8; ++i) {  // a few more, for voices that are still fading out
    Voice& voice = *voices_.emplace_back(std::make_unique<Voice>());
    alGenSources(1, &voice.source);
    alSourcei(voice.source, AL_SOURCE_RELATIVE, AL_TRUE);
  }
}

Mixer::~Mixer() {
  for (const std::unique_ptr<Voice>& voice : voices_) {
    alDeleteSources(1, &voice->source);
    for (const Voice::Slice& slice : voice->queue)
      if (slice.buffer) alDeleteBuffers(1, &slice.buffer);
  }
  alDeleteFilters(1, &filter_);
}

Mixer::Voice& Mixer::Play(std::shared_ptr<SoundClip> clip, std::int64_t sample, const VoiceSettings& settings) {
  Voice* free = nullptr;
  for (const std::unique_ptr<Voice>& voice : voices_) {
    if (voice->inUse) continue;
    free = voice.get();
    if (!free->IsPlaying()) break;
  }
  Voice& voice = *free;
  voice.inUse = true;
  voice.fadeOutFrames = 0;
  if (voice.clip != clip) {
    Release(voice);
    voice.clip = std::move(clip);
  }
  voice.settings = {.gain = -1};
  Change(voice, settings);
  Seek(voice, sample);
  return voice;
}

void Mixer::Change(Voice& voice, const VoiceSettings& settings) {
  if (voice.settings == settings) return;
  const ALuint source = voice.source;
  alSourcef(source, AL_GAIN, settings.gain);
  alSourcef(source, AL_PITCH, settings.pitch);
  // A mono clip is a point that moves around the listener. For a stereo clip, the two speakers move.
  alSource3f(source, AL_POSITION, settings.pan, 0, -std::sqrt(1 - settings.pan * settings.pan));
  const float angle = std::asin(settings.pan), half = (1 - std::abs(settings.pan)) * 0.5236f;
  const float speakers[] = {half - angle, -half - angle};  // in radians; positive angles are on the left
  if (voice.clip->channels == 2) alSourcefv(source, AL_STEREO_ANGLES, speakers);
  if (!voice.stream && voice.clip->encoded.empty()) alSourcei(source, AL_LOOPING, settings.loop);
  if (voice.settings.cutoff != settings.cutoff || voice.settings.gain < 0) {
    alFilterf(filter_, AL_LOWPASS_GAINHF, HighGain(settings.cutoff));
    alSourcei(source, AL_DIRECT_FILTER, static_cast<ALint>(settings.cutoff > 0 ? filter_ : AL_FILTER_NULL));
  }
  voice.settings = settings;
}

void Mixer::Seek(Voice& voice, std::int64_t sample) {
  SoundClip& clip = *voice.clip;
  alSourceStop(voice.source);
  if (clip.encoded.empty()) {
    auto* onDevice = static_cast<Buffer*>(clip.onDevice.get());
    if (!onDevice || onDevice->context != context_) {
      auto buffer = std::make_shared<Buffer>();
      buffer->context = context_;
      alGenBuffers(1, &buffer->buffer);
      alBufferData(buffer->buffer, FormatOf(clip), clip.decoded.data(), static_cast<ALsizei>(clip.decoded.size() * 2),
                   clip.sampleRate);
      const ALint loopPoints[] = {static_cast<ALint>(clip.loopStart), static_cast<ALint>(clip.sampleCount)};
      alBufferiv(buffer->buffer, AL_LOOP_POINTS_SOFT, loopPoints);
      onDevice = buffer.get();
      clip.onDevice = std::move(buffer);
    }
    alSourcei(voice.source, AL_BUFFER, static_cast<ALint>(onDevice->buffer));
    alSourcei(voice.source, AL_SAMPLE_OFFSET, static_cast<ALint>(sample));
  } else {
    alSourcei(voice.source, AL_BUFFER, 0);
    alSourcei(voice.source, AL_LOOPING, AL_FALSE);
    if (!voice.stream) voice.stream = std::make_unique<SoundStream>(clip.encoded);
    voice.stream->Seek(sample);
    voice.nextSample = sample;
    voice.queued = 0;
    QueueSlices(voice);
  }
  alSourcePlay(voice.source);
}

void Mixer::QueueSlices(Voice& voice) {
  ALint processed = 0;
  alGetSourcei(voice.source, AL_BUFFERS_PROCESSED, &processed);
  for (; processed > 0; --processed) {
    ALuint buffer = 0;
    alSourceUnqueueBuffers(voice.source, 1, &buffer);
    std::rotate(voice.queue.begin(), voice.queue.begin() + 1, voice.queue.end());
    --voice.queued;
  }
  // At most two slices at a time, so that starting a clip doesn't hold up the frame. A second of sound is ready soon
  // after.
  for (int filled = 0; filled < 2 && voice.queued < slices; ++filled) {
    if (voice.nextSample >= voice.clip->sampleCount) {
      if (!voice.settings.loop) return;
      voice.nextSample = voice.clip->loopStart;
      voice.stream->Seek(voice.nextSample);
    }
    std::array<std::int16_t, sliceSamples * 2> samples;
    const int read = voice.stream->Read(samples.data(), sliceSamples);
    if (read == 0) {  // the file is shorter than it claims
      voice.nextSample = voice.clip->sampleCount;
      return;
    }
    Voice::Slice& slice = voice.queue[static_cast<std::size_t>(voice.queued++)];
    if (!slice.buffer) alGenBuffers(1, &slice.buffer);
    slice.begin = voice.nextSample;
    slice.sampleCount = read;
    voice.nextSample += read;
    alBufferData(slice.buffer, FormatOf(*voice.clip), samples.data(), read * voice.clip->channels * 2,
                 voice.clip->sampleRate);
    alSourceQueueBuffers(voice.source, 1, &slice.buffer);
  }
}

void Mixer::Update() {
  for (const std::unique_ptr<Voice>& voice : voices_) {
    if (!voice->clip) continue;
    if (voice->fadeOutFrames > 0 && --voice->fadeOutFrames == 0) alSourceStop(voice->source);
    if (voice->inUse || voice->IsPlaying()) {
      if (voice->stream) QueueSlices(*voice);
    } else {
      Release(*voice);
    }
  }
}

void Mixer::Release(Voice& voice) {
  alSourceStop(voice.source);
  alSourcei(voice.source, AL_BUFFER, 0);
  voice.stream.reset();
  voice.clip.reset();
}

/// A sound that is cut off would click. So it gets a few frames in which OpenAL fades it out.
void Mixer::Stop(Voice& voice) {
  constexpr int frames = 3;
  alSourcef(voice.source, AL_GAIN, 0);
  voice.fadeOutFrames = frames;
  voice.inUse = false;
}

void Mixer::LetFinish(Voice& voice) { voice.inUse = false; }

std::int64_t Mixer::CurrentSample(const Voice& voice) const {
  if (!voice.IsPlaying()) return -1;
  ALint sample = 0;
  alGetSourcei(voice.source, AL_SAMPLE_OFFSET, &sample);
  if (!voice.stream) return sample;
  for (int i = 0; i < voice.queued; ++i) {
    const Voice::Slice& slice = voice.queue[static_cast<std::size_t>(i)];
    if (sample < slice.sampleCount) return slice.begin + sample;
    sample -= slice.sampleCount;
  }
  return -1;
}

void Mixer::SetVolume(float volume) {
  if (volume_ == volume) return;
  volume_ = volume;
  alListenerf(AL_GAIN, volume);
}

void Mixer::SetPaused(bool paused) { (paused ? alcDevicePauseSOFT : alcDeviceResumeSOFT)(context_->device); }

bool Mixer::IsDisconnected() const {
  ALCint connected = ALC_TRUE;
  alcGetIntegerv(context_->device, ALC_CONNECTED, 1, &connected);
  return !connected;
}

void Mixer::Render(std::span<std::int16_t> stereo) {
  alcRenderSamplesSOFT(context_->device, stereo.data(), static_cast<ALCsizei>(stereo.size() / 2));
}

}  // namespace play
