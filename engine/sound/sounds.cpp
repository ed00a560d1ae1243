/*
 * Mixes the playing sources for the listener, once a frame from Advance(). Time passes for the
 * sources first, so that ended ones are gone before ChooseHeard() ranks the rest and Voice()
 * starts, changes or seeks their voices. Each entry remembers the source's `jumps_` from the last
 * frame; a different count means that the sound has begun or jumped, so its time isn't advanced
 * and its voice starts anew. During a pause, HoldDevice() stops the device and keeps `time_`
 * current, so nothing has to be caught up afterwards.
 */
#include "engine/sound/sounds.h"

#include <cmath>

#include "engine/core/clock.h"
#include "engine/core/frame.h"
#include "engine/core/log.h"
#include "engine/core/object.h"
#include "engine/device/application.h"
#include "engine/sound/low_pass.h"
#include "engine/sound/sound_listener.h"
#include "engine/sound/sound_source.h"
#include "engine/sound/wave_file.h"

namespace play {

namespace {

/// How many seconds a voice may be ahead of its source or behind it. Correcting less would sound like stuttering.
constexpr double mostDrift = 0.25;
constexpr double secondsBetweenTries = 5;  // between two searches for a device

// Both limits are raised where needed, so even 0 and 0 become 0.01 and 0.02 and no division is by
// zero. With 100 and 500, Custom asks the curve for 0.5 at a distance of 250.
float LoudnessAt(const SoundSource& source, float distance) {
  const float nearest = std::max(source.nearest, 0.01f), farthest = std::max(source.farthest, nearest + 0.01f);
  switch (source.rolloff) {
    case Rolloff::Logarithmic: return nearest / std::clamp(distance, nearest, farthest);
    case Rolloff::Linear: return 1 - std::clamp((distance - nearest) / (farthest - nearest), 0.0f, 1.0f);
    case Rolloff::Custom: break;
  }
  return std::clamp(source.rolloffCurve(distance / farthest), 0.0f, 1.0f);
}

}  // namespace

// Starting from the present time keeps the first Advance() from counting the seconds before this
// object existed.
Sounds::Sounds() : time_(clock.realTime) {
  frame->particles.Add(this, &Sounds::Advance);  // after everything has moved
  // The duration passed in is dropped, as HoldDevice() reads the clock itself.
  application->pausedFrame.Add(this, std::function<void(double)>([this](double) { HoldDevice(); }));
}
Sounds::~Sounds() = default;

void Sounds::OpenDevice() {
  mixer_ = Mixer::OpenDevice();
  if (mixer_) return;
  LogInfo("There is no sound device: the game continues silently until it finds one");
  // A value other than 0 is what makes LookAfterDevice() search.
  nextTry_ = clock.realTime + secondsBetweenTries;
}

void Sounds::OpenFile(const std::string& path, bool goesOn) {
  // Once `file_` is set, LookAfterDevice() and HoldDevice() leave the mixer alone.
  file_ = std::make_unique<WaveFile>(path, Mixer::rate, goesOn);
  mixer_ = Mixer::OpenFile();
  if (!mixer_) throw std::runtime_error("OpenAL can't write sound into a file here; play without --sound.");
}

void Sounds::Join(SoundSource& source) {
  for (const Playing& playing : playing_)
    if (playing.source == &source) return;
  playing_.push_back({.source = source});
}

void Sounds::Hear(SoundListener& listener) { listener_ = listener; }

void Sounds::Advance() {
  const double seconds = std::max(clock.realTime - time_, 0.0);
  time_ = clock.realTime;
  // Comes before any use of voices, since it may drop the mixer they belong to.
  LookAfterDevice();
  if (file_) Write(seconds);
  PassTime(seconds);

  if (listener_ && listener_->Running()) ears_ = glm::inverse(listener_->object().Matrix());
  if (mixer_) {
    mixer_->SetVolume(volume);
    ChooseHeard();
    mixer_->Feed();
  }
  for (Playing& playing : playing_) playing.jumps = playing.source->jumps_;
  // The device wakes only after the voices have this frame's settings, so it doesn't resume with
  // outdated ones.
  if (held_ && mixer_) mixer_->SetPaused(false);
  held_ = false;
}

/// Advances all sources by this time, and forgets those that have ended.
void Sounds::PassTime(double seconds) {
  std::erase_if(playing_, [&](Playing& playing) {
    SoundSource* source = playing.source.get();
    if (source && source->IsPlaying()) {
      if (source->jumps_ != playing.jumps || source->Pass(seconds)) return false;  // it has just begun, or continues
      if (playing.voice) mixer_->LeaveToEnd(*playing.voice);
      return true;
    }
    // Reached when the source was stopped, paused or given another clip, or no longer exists.
    Silence(playing);
    return true;
  });
}

void Sounds::Silence(Playing& playing) {
  if (playing.voice) mixer_->Stop(*playing.voice);
  playing.voice = nullptr;
}

void Sounds::ChooseHeard() {
  for (Playing& playing : playing_) {
    const SoundSource& source = *playing.source;
    playing.sounding = SoundingOf(source);
    const bool keepsItsPlace = source.loop || !source.playing_->file.empty();
    playing.rank = playing.sounding.gain + (keepsItsPlace ? 2.0f : 0.0f) + (playing.voice ? 0.05f : 0.0f);
  }
  if (playing_.size() > Mixer::voices) {
    std::sort(playing_.begin(), playing_.end(),
              [](const Playing& one, const Playing& other) { return one.rank > other.rank; });
    // Takes the voices from the lowest ranks before the loop below asks for new ones. These
    // sources stay in the list and compete again in the next frame.
    for (std::size_t i = Mixer::voices; i < playing_.size(); ++i) Silence(playing_[i]);
  }
  for (std::size_t i = 0; i < std::min<std::size_t>(playing_.size(), Mixer::voices); ++i) Voice(playing_[i]);
}

void Sounds::Voice(Playing& playing) {
  const SoundSource& source = *playing.source;
  const auto place = static_cast<std::int64_t>(source.place_);
  if (playing.clip != source.playing_.get() || playing.jumps != source.jumps_)
    Silence(playing);  // the old sound fades out
  if (!playing.voice) {
    playing.voice = &mixer_->Play(source.playing_, place, playing.sounding);
    playing.clip = source.playing_.get();
  } else {
    mixer_->Change(*playing.voice, playing.sounding);
    const SoundClip& clip = *source.playing_;
    const std::int64_t heard = mixer_->Sample(*playing.voice);
    const double allowed = mostDrift * clip.rate * std::max(source.pitch(), 1.0f);
    double drift = std::abs(static_cast<double>(heard - place));
    if (source.loop) drift = std::min(drift, std::abs(static_cast<double>(clip.samples - clip.loopStart) - drift));
    // A negative sample counts as a voice that has run out. A loop is then always restarted, but a
    // one-shot only if more than the allowed drift remains, so its last moments aren't played
    // twice.
    const bool over = heard < 0 && (source.loop || static_cast<double>(clip.samples - place) > allowed);
    if (over || (heard >= 0 && drift > allowed)) mixer_->Seek(*playing.voice, place);
  }
}

Sounding Sounds::SoundingOf(const SoundSource& source) const {
  const float blend = source.spatialBlend();
  Sounding sounding{.gain = source.volume(), .pitch = source.pitch(), .loop = source.loop};
  if (blend > 0) {
    const glm::vec3 place(ears_ * glm::vec4(source.object().position(), 1));
    // The division for `side` uses at least a quarter of `nearest`: with 80, a source 5 units
    // directly to the right gives 5 / 20 = 0.25 instead of 1.
    const float distance = glm::length(place);
    sounding.gain *= 1 + blend * (LoudnessAt(source, distance) - 1);
    // A source that is very near must not jump from one ear to the other.
    sounding.side =
        blend * std::clamp(place.x / std::max(distance, std::max(source.nearest, 0.01f) * 0.25f), -1.0f, 1.0f);
  }
  if (!source.bypassEffects)
    if (const LowPass* filter = source.object().Get<LowPass>(); filter && filter->enabled())
      sounding.cutoff = std::max(filter->cutoff, 10.0f);
  return sounding;
}

void Sounds::Write(double seconds) {
  untilWritten_ += seconds * Mixer::rate;
  std::array<std::int16_t, 2 * 4096> samples;
  while (untilWritten_ >= 1) {
    // Long frames are written in blocks that fit the buffer: 10000 pending samples become 4096,
    // 4096 and 1808.
    const auto count = static_cast<std::size_t>(std::min(untilWritten_ + 1e-6, samples.size() / 2.0));
    mixer_->Render(std::span(samples).first(count * 2));
    file_->Write(std::span(samples).first(count * 2));
    untilWritten_ -= static_cast<double>(count);
    mixer_->Feed();
  }
}

void Sounds::HoldDevice() {
  // Runs on every paused frame, even when the device is already held, so the sources stand still
  // and a recording contains no pause.
  time_ = clock.realTime;
  if (held_ || !mixer_ || file_) return;
  held_ = true;
  mixer_->SetPaused(true);
}

void Sounds::LookAfterDevice() {
  if (file_) return;
  if (mixer_ && mixer_->Lost()) {
    LogInfo("The sound device is gone");
    for (Playing& playing : playing_) playing.voice = nullptr;
    mixer_.reset();
    held_ = false;
    // The first try comes after one second; later ones are `secondsBetweenTries` apart.
    nextTry_ = clock.realTime + 1;
  }
  if (mixer_ || nextTry_ == 0 || clock.realTime < nextTry_) return;
  mixer_ = Mixer::OpenDeviceQuietly();
  nextTry_ = mixer_ ? 0 : clock.realTime + secondsBetweenTries;
  if (mixer_) LogInfo("Found a sound device");
}

}  // namespace play
