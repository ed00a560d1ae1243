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

/// Plays all sounds and all music by their names. An unknown name plays nothing and is an error in the log.
class AudioPlayer : public Component {
 public:
  /// A sound with the name by which the game asks for it.
  struct Sound : AudioClipInfo {
    RECORD(Sound, name, Clip, minPitch, maxPitch, minVolume, maxVolume, Rollof, loop, playOnAwake)
    std::string name;  // empty: that of the clip's file
    bool loop = false, playOnAwake = false;
  };
  COMPONENT(AudioPlayer, musics, sounds, warm)
  std::vector<Sound> musics, sounds;
  std::vector<std::string> warm;  // sounds of which copies are ready from the start

  static AudioPlayer& Instance();  // a silent one where no scene has one

  // As the player has set them, 0 to 1
  static float MusicVolume();
  static void SetMusicVolume(float volume);  // heard in the next frame
  static float EffectVolume();
  static void SetEffectVolume(float volume);  // heard from the next sound on

  // ---- sounds
  /// Without `restart` a sound that plays already goes on; with it a loop begins anew at its end.
  void PlaySound(std::string_view name, bool restart);
  void PlaySoundRestart(std::string_view name);  // at once, a loop too
  void PlaySoundAfter(std::string_view name, float delay, bool restart);
  /// The music gives way to it; seconds.
  void PlaySound(std::string_view name, float fadeDownTime, float pauseTime, float fadeupTime);
  /// A copy at a place: up to 20 of one sound are heard at once.
  void PlaySound(std::string_view name, const glm::vec3& position);
  void PlaySound(std::string_view name, float pitch, const glm::vec3& position);
  void PlaySound(std::string_view name, float delay, float pitch, const glm::vec3& position);
  void StopSound(std::string_view name);
  void PauseSound(std::string_view name);
  void Loop(std::string_view name);  // from now on
  bool IsPlaying(std::string_view name) const;
  SoundSource* GetAudioSource(std::string_view name) const;
  void WarmUp(std::string_view name);

  // ---- music. While it fades, another change happens at once.
  void PlayMusic(std::string_view name);
  void PlayMusic(std::string_view name, float fadeupTime);
  /// A tune that is already playing goes on.
  void PlayMusic(std::string_view name, float fadeDownTime, float pauseTime, float fadeupTime);
  void StopMusic();
  void RestartMusic();  // after StopMusic
  SoundSource* currentMusic() const { return music_ ? music_->source.get() : nullptr; }

  void Created() override;
  void Step() override;

 private:
  /// What plays one sound or one piece of music.
  struct Voice {
    std::string name;
    Ref<SoundSource> source;
    float level = 1;  // its own loudness
  };
  std::vector<Voice> Build(const char* folder, const std::vector<Sound>& list);
  const Voice* Find(const std::vector<Voice>& voices, std::string_view name) const;
  AudioSoundRecycle& PoolOf(const Voice& sound);

  static void Play(SoundSource& source, bool restart, AudioPlayer& on);
  static Routine PlayAtEnd(Ref<SoundSource> source);
  Routine PlayLater(std::string name, float delay, bool restart);
  Routine PlayCopy(const Voice* sound, float delay, float pitch, glm::vec3 position);
  Routine Duck(float fadeDownTime, float pauseTime, float fadeupTime);
  Routine FadeIn(const Voice* next, float fadeupTime);
  Routine CrossFade(const Voice* next, float fadeDownTime, float pauseTime, float fadeupTime);
  Routine Fade(float from, float to, float seconds);
  void StopCurrent();
  void PauseApplication(bool paused);

  std::vector<Voice> musicVoices_, soundVoices_;
  struct Pool {
    std::string name;
    Ref<AudioSoundRecycle> copies;
  };
  std::vector<Pool> pools_;
  const Voice* music_ = nullptr;   // the current piece
  const Voice* coming_ = nullptr;  // for which it fades, unless another one is asked for meanwhile
  bool isFading_ = false;
  bool pausedByApplication_ = false;
};

}  // namespace play
