/*
 * Plays the background music and the sounds that accompany it. The music's volume, clip and
 * waiting clip belong to one IngameLoop, which the other loops reach through the SoundManager.
 * Sounds with a source of their own create it in Created(), so Play() and Stop() must come later.
 * Several of them also start a fade of the music, which runs as a routine of the component that
 * asked for it.
 */
#include "game/reserve/sound_loops.h"

#include <algorithm>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/maths.h"
#include "engine/core/random.h"
#include "engine/sound/low_pass.h"
#include "engine/sound/sound_source.h"
#include "game/reserve/sound_manager.h"
#include "game/startup/settings.h"

namespace play {

DEFINE(IngameLoop)
DEFINE(TopMenuLoop)
DEFINE(OwnSound)
DEFINE(FlybackLoop)
DEFINE(MagnetLoop)
DEFINE(ReviveLoop)
DEFINE(StartSound)
DEFINE(UnlockSound)

namespace {

// Null without a manager, or without an IngameLoop below it, so callers have to check.
IngameLoop* Music() { return SoundManager::Instance() ? SoundManager::Instance()->Find<IngameLoop>() : nullptr; }

}  // namespace

// ---- the music

void IngameLoop::Created() {
  Settings::LoadOptionsIfNeeded();
  source_ = object().Add<SoundSource>([this](SoundSource& source) {
    source.clip = bgclip;
    source.loop = true;
    // The music starts unmuffled: the low-pass filter added below has no effect until Stop() ends
    // the bypass.
    source.bypassEffects = true;
  });
  object().Add<LowPass>();
  SetMusicVolume(ingameMusicVolume);
  source_->Play();
}

void IngameLoop::SetMusicVolume(float volume) {
  // Remembered because the fades continue from the current volume.
  musicVolume_ = volume;
  source_->SetVolume(volume);
}

void IngameLoop::Play() {
  // The first call lets the music run on from where it is; later calls start it again from the
  // beginning.
  if (std::exchange(hasPlayedIntro_, true)) source_->SetSample(0);
  source_->bypassEffects = true;
  SetMusicVolume(ingameMusicVolume);
  ResetAudioClip();
}

void IngameLoop::Stop() {
  // Before the first Play(), the music keeps its volume and stays unmuffled.
  if (!hasPlayedIntro_) return;
  source_->bypassEffects = false;
  SetMusicVolume(menuMusicVolume);
}

void IngameLoop::ChangeAudioClip(const Asset<SoundClip>& clip) {
  // Setting the same clip again would restart it.
  if (source_->clip == clip) return;
  // Only the latest request during a fade is kept. MusicFader carries it out after the pause.
  if (isFadingOut_) {
    nextClip_ = clip;
    return;
  }
  nextClip_ = nullptr;
  source_->clip = clip;
  source_->Play();
}

Routine IngameLoop::MusicFader(float fadeupTime, float pauseTime) {
  const float start = musicVolume_;
  isFadingOut_ = true;
  for (float progress = 0; progress < 1; progress += clock.frameTime / fadeDownTime) {
    SetMusicVolume(SmoothStep(start, 0.0f, progress));
    co_await NextFrame();
  }
  // The loop ends before it applies a progress of 1, so silence is set here.
  SetMusicVolume(0);
  isFadingOut_ = false;
  co_await Seconds(pauseTime);
  // isFadingOut_ is already false at this point; otherwise ChangeAudioClip would put the clip off
  // again.
  if (nextClip_) ChangeAudioClip(std::exchange(nextClip_, nullptr));
  for (float progress = 0; progress < 1;) {
    progress += clock.frameTime / fadeupTime;
    // The target is read in every frame, so a change of ingameMusicVolume during the fade still
    // counts.
    SetMusicVolume(SmoothStep(0.0f, ingameMusicVolume, progress));
    co_await NextFrame();
  }
  SetMusicVolume(ingameMusicVolume);
}

Routine IngameLoop::MusicFader(float fadeupTime) {
  for (float progress = 0; progress < 1;) {
    progress += clock.frameTime / fadeupTime;
    // SetMusicVolume updates musicVolume_, so each frame closes a growing share of the remaining
    // gap.
    SetMusicVolume(Lerp(musicVolume_, ingameMusicVolume, progress));
    co_await NextFrame();
  }
  SetMusicVolume(ingameMusicVolume);
}

void TopMenuLoop::Play() {
  if (IngameLoop* music = Music()) music->ChangeAudioClip(topmenuLoop);
}
void TopMenuLoop::Stop() {
  if (IngameLoop* music = Music()) music->ResetAudioClip();
}

// ---- sounds besides the music

void OwnSound::MakeSource(const Asset<SoundClip>& clip, float volume, bool loop, float spatialBlend) {
  source_ = object().Add<SoundSource>([&](SoundSource& source) {
    source.clip = clip;
    source.SetVolume(volume);
    source.loop = loop;
    source.SetSpatialBlend(spatialBlend);
  });
}
void OwnSound::FadeMusic(float fadeUpTime, float pauseTime) {
  if (IngameLoop* music = Music()) Start(music->MusicFader(fadeUpTime, pauseTime));
}
void OwnSound::Play() { source_->Play(); }
void OwnSound::Stop() { source_->Stop(); }

void FlybackLoop::Play() {
  OwnSound::Play();
  // Halved before the fade, so that the music returns at the lower level: 0.3 becomes 0.15. Each
  // Play() needs exactly one Stop(), which doubles the value again.
  if (IngameLoop* music = Music()) music->ingameMusicVolume *= 0.5f;
  FadeMusic(fadeUpTime, pauseTime);
}
void FlybackLoop::Stop() {
  OwnSound::Stop();
  IngameLoop* music = Music();
  if (!music) return;
  music->ingameMusicVolume *= 2;
  Start(music->MusicFader(fadeUpTime));
}

void MagnetLoop::Play() {
  // Every start picks a new pitch, by default between 0.8 and 1.1.
  source().SetPitch(random.From(magnetMinPitch).UpTo(magnetMaxPitch));
  OwnSound::Play();
}
void ReviveLoop::Play() {
  OwnSound::Play();
  FadeMusic(reviveFadeUpTime, revivePauseTime);
}
void StartSound::Play() {
  OwnSound::Play();
  FadeMusic(startFadeUpTime, startPuseTime);
}
void UnlockSound::Play() {
  OwnSound::Play();
  FadeMusic(fadeUpTime, pauseTime);
}

}  // namespace play
