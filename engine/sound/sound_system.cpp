/*
 * Keeps the list of playing sources and matches them each frame with the mixer's limited voices.
 * Advance() moves the sources on by the real time that has passed, then turns the survivors into
 * voice settings, hands voices to those with the highest priority and corrects voices that have
 * drifted. The sources' own positions are the truth, so a sound without a voice goes on unheard
 * and can get one later at the right place. With a recording file, the mixer renders into it, and
 * the search for devices is off.
 */
#include "engine/sound/sound_system.h"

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
constexpr double maxDrift = 0.25;
constexpr double secondsBetweenTries = 5;  // between two searches for a device
constexpr double secondsToFadeOut = 0.1;   // also covers what the device has already buffered

// The lower bounds keep the divisions away from zero. With distances of 80 and 700, Logarithmic
// gives 80 / 160 = 0.5 at 160 and stays at about 0.11 beyond 700, while Linear gives 0.5 at 390.
float GainAt(const SoundSource& source, float distance) {
  const float minDistance = std::max(source.minDistance, 0.01f),
              maxDistance = std::max(source.maxDistance, minDistance + 0.01f);
  switch (source.rolloff) {
    case Rolloff::Logarithmic: return minDistance / std::clamp(distance, minDistance, maxDistance);
    case Rolloff::Linear: return 1 - std::clamp((distance - minDistance) / (maxDistance - minDistance), 0.0f, 1.0f);
    case Rolloff::Custom: break;
  }
  return std::clamp(source.rolloffCurve(distance / maxDistance), 0.0f, 1.0f);
}

}  // namespace

SoundSystem::SoundSystem() : time_(clock.realTime) {
  frame->beforeDraw.Add(this, &SoundSystem::Advance);  // after everything has moved
  application->pausedFrame.Add(this, &SoundSystem::PauseDevice);
}
SoundSystem::~SoundSystem() = default;

void SoundSystem::OpenDevice() {
  mixer_ = Mixer::OpenDevice();
  if (mixer_) return;
  LogInfo("There is no sound device: the game continues silently until it finds one");
  nextTry_ = clock.realTime + secondsBetweenTries;
}

void SoundSystem::RecordTo(const std::string& path, bool append) {
  file_ = std::make_unique<WaveFile>(path, Mixer::sampleRate, append);
  mixer_ = Mixer::OpenLoopback();
  if (!mixer_) throw std::runtime_error("OpenAL can't write sound into a file here; play without --sound.");
}

void SoundSystem::Add(SoundSource& source) {
  for (const PlayingSource& playing : playing_)
    if (playing.source == &source) return;
  // The entry's `seekCount` of 0 differs from the count that Play() has raised, so the first
  // AdvanceSources() sees the source as just begun.
  playing_.push_back({.source = source});
}

void SoundSystem::SetListener(SoundListener& listener) { listener_ = listener; }

void SoundSystem::Advance() {
  const double seconds = std::max(clock.realTime - time_, 0.0);
  time_ = clock.realTime;
  CheckDevice();
  // Renders the elapsed time with the voices as the last frame left them, before this frame
  // changes them.
  if (file_) Record(seconds);
  AdvanceSources(seconds);

  if (listener_ && listener_->Running()) worldToListener_ = glm::inverse(listener_->object().Matrix());
  if (mixer_) {
    mixer_->SetVolume(volume);
    AssignVoices();
    mixer_->Update();
  }
  // Has to follow UpdateVoice(), which compares the counts; earlier, a jump would go unnoticed.
  for (PlayingSource& playing : playing_) playing.seekCount = playing.source->seekCount_;
  if (devicePaused_ && mixer_) mixer_->SetPaused(false);
  devicePaused_ = false;
}

/// Advances all sources by this time, and removes those that have ended.
void SoundSystem::AdvanceSources(double seconds) {
  std::erase_if(playing_, [&](PlayingSource& playing) {
    SoundSource* source = playing.source.get();
    if (source && source->IsPlaying()) {
      // It has just begun, or continues.
      if (source->seekCount_ != playing.seekCount || source->Advance(seconds)) return false;
      // By the clock it is over, but the voice may lag a little, so its tail isn't cut off.
      if (playing.voice) mixer_->LetFinish(*playing.voice);
      return true;
    }
    StopVoice(playing);
    return true;
  });
}

void SoundSystem::StopVoice(PlayingSource& playing) {
  if (playing.voice) mixer_->Stop(*playing.voice);
  playing.voice = nullptr;
}

void SoundSystem::AssignVoices() {
  for (PlayingSource& playing : playing_) {
    const SoundSource& source = *playing.source;
    playing.settings = SettingsOf(source);
    const bool hasPriority = source.loop || !source.currentClip_->encoded.empty();
    // Gain is at most 1, so a quiet loop at 0.1 gets 2.1 and beats a short one-shot at full
    // volume. The 0.05 for holding a voice keeps two sounds of nearly equal gain from swapping it
    // every frame.
    playing.priority = playing.settings.gain + (hasPriority ? 2.0f : 0.0f) + (playing.voice ? 0.05f : 0.0f);
  }
  if (playing_.size() > Mixer::maxVoices) {
    std::sort(playing_.begin(), playing_.end(),
              [](const PlayingSource& one, const PlayingSource& other) { return one.priority > other.priority; });
    for (std::size_t i = Mixer::maxVoices; i < playing_.size(); ++i) StopVoice(playing_[i]);
  }
  for (std::size_t i = 0; i < std::min<std::size_t>(playing_.size(), Mixer::maxVoices); ++i) UpdateVoice(playing_[i]);
}

void SoundSystem::UpdateVoice(PlayingSource& playing) {
  const SoundSource& source = *playing.source;
  const auto position = static_cast<std::int64_t>(source.position_);
  if (playing.clip != source.currentClip_.get() || playing.seekCount != source.seekCount_)
    StopVoice(playing);  // the old sound fades out
  if (!playing.voice) {
    playing.voice = &mixer_->Play(source.currentClip_, position, playing.settings);
    playing.clip = source.currentClip_.get();
  } else {
    mixer_->Change(*playing.voice, playing.settings);
    const SoundClip& clip = *source.currentClip_;
    const std::int64_t played = mixer_->CurrentSample(*playing.voice);
    // At 44100 samples a second and pitch 1, up to 11025 samples of drift are left alone.
    const double allowed = maxDrift * clip.sampleRate * std::max(source.pitch(), 1.0f);
    double drift = std::abs(static_cast<double>(played - position));
    // Around the loop point the two may be on different sides: with a loop of 100000 samples,
    // 99900 against 100 is a drift of 200, not 99800.
    if (source.loop) drift = std::min(drift, std::abs(static_cast<double>(clip.sampleCount - clip.loopStart) - drift));
    const bool ended = played < 0 && (source.loop || static_cast<double>(clip.sampleCount - position) > allowed);
    if (ended || (played >= 0 && drift > allowed)) mixer_->Seek(*playing.voice, position);
  }
}

VoiceSettings SoundSystem::SettingsOf(const SoundSource& source) const {
  const float blend = source.spatialBlend();
  VoiceSettings voice{.gain = source.volume(), .pitch = source.pitch(), .loop = source.loop};
  if (blend > 0) {
    const glm::vec3 relative(worldToListener_ * glm::vec4(source.object().position(), 1));
    const float distance = glm::length(relative);
    // Blends between unchanged and fully faded: volume 0.8 with blend 0.5 and a distance gain of
    // 0.5 gives 0.8 * 0.75 = 0.6.
    voice.gain *= 1 + blend * (GainAt(source, distance) - 1);
    // A source that is very near must not jump from one ear to the other.
    voice.pan =
        blend * std::clamp(relative.x / std::max(distance, std::max(source.minDistance, 0.01f) * 0.25f), -1.0f, 1.0f);
  }
  if (!source.bypassEffects)
    if (const LowPass* filter = source.object().Get<LowPass>(); filter && filter->enabled())
      voice.cutoff = std::max(filter->cutoff, 10.0f);
  return voice;
}

void SoundSystem::Record(double seconds) {
  unwrittenSamples_ += seconds * Mixer::sampleRate;
  std::array<std::int16_t, 2 * 4096> samples;
  while (unwrittenSamples_ >= 1) {
    // A sum such as 799.9999999 counts as 800 instead of leaving a sample to the next frame. A
    // real fraction, such as the 0.4 of 800.4, is carried over.
    const auto count = static_cast<std::size_t>(std::min(unwrittenSamples_ + 1e-6, samples.size() / 2.0));
    mixer_->Render(std::span(samples).first(count * 2));
    file_->Write(std::span(samples).first(count * 2));
    unwrittenSamples_ -= static_cast<double>(count);
    mixer_->Update();
  }
}

/// A device that stops in the middle of a wave clicks. So it fades out first, and fades in again with the next frame.
/// If the system halts the program before the device has stopped, only silence is heard.
void SoundSystem::PauseDevice(double seconds) {
  if (devicePaused_ || !mixer_ || file_) {
    time_ += seconds;  // the sources stand still
    return;
  }
  mixer_->SetVolume(0);
  // During the fade `time_` stays put, so this difference grows until the fade is done. The next
  // Advance() then moves the sources by that time, as it was still being played.
  if (clock.realTime - time_ < secondsToFadeOut) return;
  devicePaused_ = true;
  mixer_->SetPaused(true);
}

void SoundSystem::CheckDevice() {
  if (file_) return;
  if (mixer_ && mixer_->IsDisconnected()) {
    LogInfo("The sound device is gone");
    // The voices belong to the mixer, so the pointers are cleared before it is destroyed.
    for (PlayingSource& playing : playing_) playing.voice = nullptr;
    mixer_.reset();
    devicePaused_ = false;
    nextTry_ = clock.realTime + 1;
  }
  if (mixer_ || nextTry_ == 0 || clock.realTime < nextTry_) return;
  mixer_ = Mixer::OpenDeviceQuietly();
  nextTry_ = mixer_ ? 0 : clock.realTime + secondsBetweenTries;
  if (mixer_) LogInfo("Found a sound device");
}

}  // namespace play
