/*
 * Keeps the play state of one sound: whether it plays, which clip that state belongs to, and a
 * position in samples. Play() registers the source with the sound system, which then moves it on
 * frame by frame through Advance(), so the position follows the engine's clock and not the audio
 * device. Fresh starts and explicit seeks raise `seekCount_`, by which the system notices that the
 * voice has to start anew.
 */
#include "engine/sound/sound_source.h"

#include <cmath>

#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/sound/sound_system.h"

namespace play {

DEFINE(SoundSource)

void SoundSource::Enabled() {
  if (autoPlay) Play();
}
void SoundSource::Disabled() { Stop(); }

void SoundSource::Play() {
  // Comes first so that a swapped clip resets the state; otherwise the new clip would begin at the
  // old one's position.
  ApplyClip();
  if (!clip || !Running()) return;
  if (state_ == State::Playing) position_ = 0;
  if (state_ != State::Paused) ++seekCount_;  // after a pause between two frames, its voice plays on
  state_ = State::Playing;
  soundSystem->Add(*this);
}

void SoundSource::Pause() {
  ApplyClip();
  if (state_ == State::Playing) state_ = State::Paused;
}

void SoundSource::Stop() {
  state_ = State::Stopped;
  position_ = 0;
}

bool SoundSource::IsPlaying() const { return state_ == State::Playing && clip.shared() == currentClip_; }

int SoundSource::sample() const { return clip.shared() == currentClip_ ? static_cast<int>(position_) : 0; }
float SoundSource::time() const {
  return clip && clip.shared() == currentClip_ ? static_cast<float>(position_ / clip->sampleRate) : 0;
}
// Clamps while the value is still a double, since a huge number of seconds wouldn't fit into an
// int.
void SoundSource::SetTime(float seconds) {
  if (clip && std::isfinite(seconds))
    SetSample(static_cast<int>(std::clamp<double>(seconds * static_cast<double>(clip->sampleRate), 0,
                                                  static_cast<double>(clip->sampleCount))));
}
void SoundSource::SetSample(int sample) {
  ApplyClip();
  if (!clip) return;
  position_ = static_cast<double>(std::clamp<std::int64_t>(sample, 0, clip->sampleCount - 1));
  ++seekCount_;
}

void SoundSource::ApplyClip() {
  if (clip.shared() == currentClip_) return;
  Stop();
  currentClip_ = clip.shared();
}

bool SoundSource::Advance(double seconds) {
  const SoundClip& sound = *currentClip_;
  const auto end = static_cast<double>(sound.sampleCount);
  position_ += seconds * sound.sampleRate * pitch();
  if (position_ < end) return true;
  if (loop) {
    const auto start = static_cast<double>(sound.loopStart);
    // Keeps the overshoot, and fmod also covers a step longer than the loop: with a loop from 1000
    // to 5000, position 5300 becomes 1000 + 300 = 1300.
    position_ = start + std::fmod(position_ - end, end - start);
    return true;
  }
  Stop();
  return false;
}

// Animations and content write these fields directly, so they may be out of range.
static float ClampTo(float value, float max) { return value > 0 ? std::min(value, max) : 0; }
// NaN reads as 0 too, since it fails the `value > 0` test.
float SoundSource::volume() const { return ClampTo(volume_, 1); }
float SoundSource::spatialBlend() const { return ClampTo(spatialBlend_, 1); }
float SoundSource::pitch() const { return ClampTo(pitch_, 16); }
void SoundSource::SetVolume(float volume) { Set(volume_, volume, "volume"); }
void SoundSource::SetSpatialBlend(float blend) { Set(spatialBlend_, blend, "blend"); }
void SoundSource::SetPitch(float pitch) { Set(pitch_, pitch, "pitch"); }

void SoundSource::Set(float& value, float to, const char* name) {
  if (std::isfinite(to)) value = to;
  else LogError(std::string("A sound's ") + name + " was set to a value that isn't a finite number", this);
}

}  // namespace play
