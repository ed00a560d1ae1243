#pragma once

#include "engine/content/assets.h"
#include "engine/core/component.h"
#include "engine/sound/sound_clip.h"

namespace play {

class SoundSource;

/// A sound or a piece of music that content can start and stop through the SoundManager, which is on an object above.
class SoundLoop {
 public:
  virtual ~SoundLoop() = default;
  virtual void Play() = 0;
  virtual void Stop() = 0;
};

/// The background music, which continues from the menu into the run. In menus it is muffled, as if it came through a
/// door. Jingles fade it out.
class IngameLoop : public Component, public SoundLoop {
 public:
  COMPONENT(IngameLoop, bgclip, menuMusicVolume, ingameMusicVolume, fadeDownTime)
  ACTIONS(IngameLoop, Play, Stop, ResetAudioClip)
  Asset<SoundClip> bgclip;
  float menuMusicVolume = 0.3f, ingameMusicVolume = 0.3f;
  float fadeDownTime = 0.5f;  // seconds

  void Play() override;
  void Stop() override;
  void ChangeAudioClip(const Asset<SoundClip>& clip);  // if the music is fading out, waits until it is silent
  void ResetAudioClip() { ChangeAudioClip(bgclip); }
  /// Fades out, waits for `pauseTime`, changes the clip if that was asked for meanwhile, and fades in. Any component
  /// can start it.
  Routine MusicFader(float fadeupTime, float pauseTime);
  Routine MusicFader(float fadeupTime);  // only fades in
  SoundSource& backgroundMusic() const { return *source_; }

  void Created() override;

 private:
  void SetMusicVolume(float volume);
  Ref<SoundSource> source_;
  Asset<SoundClip> nextClip_;
  float musicVolume_ = 0;
  bool hasPlayedIntro_ = false, isFadingOut_ = false;
};

/// Gives the background music the menu's clip, until Stop().
class TopMenuLoop : public Component, public SoundLoop {
 public:
  COMPONENT(TopMenuLoop, topmenuLoop)
  Asset<SoundClip> topmenuLoop;
  void Play() override;
  void Stop() override;
};

/// A SoundLoop with a sound source of its own.
class OwnSound : public Component, public SoundLoop {
 public:
  COMPONENT(OwnSound)
  void Play() override;
  void Stop() override;
  SoundSource& source() const { return *source_; }

 protected:
  void MakeSource(const Asset<SoundClip>& clip, float volume, bool loop, float spatialBlend);
  void FadeMusic(float fadeUpTime, float pauseTime);

 private:
  Ref<SoundSource> source_;
};

class FlybackLoop : public OwnSound {
 public:
  COMPONENT(FlybackLoop, flypackLoop, flypackVolume, pauseTime, fadeUpTime)
  Asset<SoundClip> flypackLoop;
  float flypackVolume = 0.4f, pauseTime = 2, fadeUpTime = 3;
  void Created() override { MakeSource(flypackLoop, flypackVolume, true, 0); }
  void Play() override;  // until Stop(), the music is only half as loud
  void Stop() override;
};

class MagnetLoop : public OwnSound {
 public:
  COMPONENT(MagnetLoop, magnetLoop, magnetVolume, magnetMinPitch, magnetMaxPitch)
  Asset<SoundClip> magnetLoop;
  float magnetVolume = 0.4f, magnetMinPitch = 0.8f, magnetMaxPitch = 1.1f;
  void Created() override { MakeSource(magnetLoop, magnetVolume, true, 0.5f); }
  void Play() override;
};

class ReviveLoop : public OwnSound {
 public:
  COMPONENT(ReviveLoop, reviveSound, reviveVolume, revivePauseTime, reviveFadeUpTime)
  Asset<SoundClip> reviveSound;
  float reviveVolume = 1, revivePauseTime = 1, reviveFadeUpTime = 2;
  void Created() override { MakeSource(reviveSound, reviveVolume, false, 0.5f); }
  void Play() override;
};

class StartSound : public OwnSound {
 public:
  COMPONENT(StartSound, startSound, startVolume, startPuseTime, startFadeUpTime)
  Asset<SoundClip> startSound;
  float startVolume = 1, startPuseTime = 1, startFadeUpTime = 2;
  void Created() override { MakeSource(startSound, startVolume, false, 0.5f); }
  void Play() override;
};

class UnlockSound : public OwnSound {
 public:
  COMPONENT(UnlockSound, unlockSound, unlockSoundVolume, pauseTime, fadeUpTime)
  Asset<SoundClip> unlockSound;
  float unlockSoundVolume = 1, pauseTime = 3, fadeUpTime = 4;
  void Created() override { MakeSource(unlockSound, unlockSoundVolume, false, 0.5f); }
  void Play() override;
};

}  // namespace play
