#pragma once

#include <glm/vec3.hpp>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/component.h"
#include "engine/core/global.h"
#include "game/presentation/audio/audio_clip_info.h"

namespace play {

class AudioSoundRecycle;

/// Plays sounds and music by name. An unknown name plays nothing, and logs an error.
class AudioPlayer : public Component {
 public:
  /// A sound, and the name by which the game plays it.
  struct Sound : AudioClipInfo {
    RECORD(Sound, name, Clip, minPitch, maxPitch, minVolume, maxVolume, Rollof, loop, playOnAwake)
    std::string name;  // empty: the name of the clip's file
    bool loop = false, playOnAwake = false;
  };
  COMPONENT(AudioPlayer, musics, sounds, warm)
  std::vector<Sound> musics, sounds;
  std::vector<std::string> warm;  // the sounds whose copies are made at the start

  static AudioPlayer& Instance();  // a silent player if no scene has one

  // The volumes that the player has set, from 0 to 1
  static float MusicVolume();
  static void SetMusicVolume(float volume);  // takes effect in the next frame
  static float EffectVolume();
  static void SetEffectVolume(float volume);  // takes effect with the next sound

  // ---- sounds
  /// Without `restart`, a sound that is already playing continues. With `restart`, it starts again: at once, or for a
  /// loop, after the length of its clip.
  void PlaySound(std::string_view name, bool restart);
  void PlaySoundRestart(std::string_view name);  // starts it again at once, even a loop
  void PlaySoundAfter(std::string_view name, float delay, bool restart);
  /// Plays the sound, and meanwhile fades the music out and in again. The times are in seconds.
  void PlaySound(std::string_view name, float fadeDownTime, float pauseTime, float fadeupTime);
  /// Plays a copy of the sound at a position in the world. Up to 20 copies of a sound can play at once.
  void PlaySound(std::string_view name, const glm::vec3& position);
  void PlaySound(std::string_view name, float pitch, const glm::vec3& position);
  void PlaySound(std::string_view name, float delay, float pitch, const glm::vec3& position);
  void StopSound(std::string_view name);
  void PauseSound(std::string_view name);
  void Loop(std::string_view name);  // makes the sound a loop from now on
  bool IsPlaying(std::string_view name) const;
  SoundSource* GetAudioSource(std::string_view name) const;
  void WarmUp(std::string_view name);

  // ---- music. Music that is already playing continues. During a fade, a call changes the music at once.
  void PlayMusic(std::string_view name);
  void PlayMusic(std::string_view name, float fadeupTime);
  /// Fades out the current music, then fades in this. The silence between them lasts twice `pauseTime`.
  void PlayMusic(std::string_view name, float fadeDownTime, float pauseTime, float fadeupTime);
  void StopMusic();
  void RestartMusic();  // continues the music after StopMusic
  SoundSource* currentMusic() const { return music_ ? music_->source.get() : nullptr; }

  void Created() override;
  void Step() override;

 private:
  /// Plays one sound or one piece of music.
  struct NamedSource {
    std::string name;
    Ref<SoundSource> source;
    float ownVolume = 1;  // from its AudioClipInfo
  };
  std::vector<NamedSource> Build(const char* folder, const std::vector<Sound>& list);
  const NamedSource* Find(const std::vector<NamedSource>& sources, std::string_view name) const;
  AudioSoundRecycle& PoolOf(const NamedSource& sound);

  void Play(SoundSource& source, bool restart);
  static Routine RestartAfterClip(Ref<SoundSource> source);
  Routine PlayLater(std::string name, float delay, bool restart);
  Routine PlayCopy(const NamedSource* sound, float delay, float pitch, glm::vec3 position);
  Routine Duck(float fadeDownTime, float pauseTime, float fadeupTime);
  Routine FadeIn(const NamedSource* next, float fadeupTime);
  Routine CrossFade(const NamedSource* next, float fadeDownTime, float pauseTime, float fadeupTime);
  Routine Fade(float from, float to, float seconds);
  bool IsPlayingMusic(const NamedSource* music) const;
  void StopCurrent();
  void OnApplicationPause(bool paused);

  std::vector<NamedSource> musicSources_, soundSources_;
  struct Pool {
    std::string name;
    Ref<AudioSoundRecycle> copies;
  };
  std::vector<Pool> pools_;
  const NamedSource* music_ = nullptr;      // the current music
  const NamedSource* nextMusic_ = nullptr;  // the next music, during a fade; null if another call has replaced it
  bool isFading_ = false;
  bool pausedByApplication_ = false;
};

}  // namespace play
