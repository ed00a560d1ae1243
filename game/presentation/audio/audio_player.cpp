/*
 * Plays sounds and music by name, from two lists of SoundSources that Created builds out of the
 * scene's data. One pointer, music_, marks the current music, and the fades are routines that move
 * its volume a step per frame. While isFading_ is set, a request for other music switches at once
 * instead of starting a second fade. Sounds at a position play on pooled copies, so the same sound
 * can overlap itself.
 */
#include "game/presentation/audio/audio_player.h"

#include <algorithm>

#include "engine/core/clock.h"
#include "engine/core/log.h"
#include "engine/core/maths.h"
#include "engine/core/text.h"
#include "engine/device/application.h"
#include "engine/widgets/controls/button.h"
#include "game/presentation/audio/audio_sound_recycle.h"
#include "game/profile/preference.h"

namespace play {

DEFINE(AudioPlayer)

namespace {

constexpr Preference musicVolume{"MusicVolume", 1.0f};
constexpr Preference effectVolume{"EffectVolume", 1.0f};
Global<Ref<AudioPlayer>> player;
Global<AudioPlayer> silent;
Global<bool> musicVolumeChanged;

}  // namespace

// The first player to be created is used. Without one, the silent player answers, so callers
// needn't test for null.
AudioPlayer& AudioPlayer::Instance() { return *player ? **player : *silent; }

float AudioPlayer::MusicVolume() { return musicVolume(); }
void AudioPlayer::SetMusicVolume(float volume) {
  // Being static, this has no music at hand. It stores the volume and leaves a flag, which Step
  // picks up.
  musicVolume.Set(volume);
  *musicVolumeChanged = true;
}
float AudioPlayer::EffectVolume() { return effectVolume(); }
void AudioPlayer::SetEffectVolume(float volume) { effectVolume.Set(volume); }

// ---- each sound and each piece of music has its own object with a SoundSource

void AudioPlayer::Created() {
  // music_, nextMusic_ and waiting routines keep pointers to elements of these lists, so the lists
  // mustn't grow or shrink after this.
  soundSources_ = Build("Sound", sounds);
  musicSources_ = Build("Music", musics);
  if (!*player) {
    *player = this;
    *Button::volume = [] { return EffectVolume(); };
  }
  application->pauseChanged.Add(this, &AudioPlayer::OnApplicationPause);
  // WarmUp looks its names up in soundSources_, so this has to follow Build.
  for (const std::string& name : warm) WarmUp(name);
}

// Reuses objects and sources that the scene already contains. The entry's settings are applied
// just to a source that is made here.
std::vector<AudioPlayer::NamedSource> AudioPlayer::Build(const char* folder, const std::vector<Sound>& list) {
  Object* parent = object().Child(folder);
  if (!parent) parent = &MakeObject(folder, &object());
  std::vector<NamedSource> sources;
  for (const Sound& each : list) {
    // The next line takes the clip's name when the entry has none, so an entry without a clip has
    // to be skipped first.
    if (!each.Clip) continue;
    const std::string& name = each.name.empty() ? each.Clip->name : each.name;
    Object* owner = parent->Child(name);
    if (!owner) owner = &MakeObject(name, parent);
    SoundSource* source = owner->Get<SoundSource>();
    if (!source)
      source = &owner->Add<SoundSource>([&](SoundSource& made) {
        each.SetUp(made);
        made.loop = each.loop;
        made.autoPlay = each.playOnAwake;
      });
    // The volume drawn by SetUp is kept as the source's full level. Fades of the music are
    // measured against it.
    sources.push_back({name, source, source->volume()});
  }
  return sources;
}

const AudioPlayer::NamedSource* AudioPlayer::Find(const std::vector<NamedSource>& sources,
                                                  std::string_view name) const {
  // If two entries share a name, the first one wins.
  const auto found = std::ranges::find(sources, name, &NamedSource::name);
  if (found != sources.end()) return &*found;
  // The silent player would otherwise log an error for names that may well be listed.
  if (this != &*silent)
    LogError(Format("No sound has the name \"{0}\": content/run/Sounds.json lists them", name), this);
  return nullptr;
}

SoundSource* AudioPlayer::GetAudioSource(std::string_view name) const {
  const NamedSource* sound = Find(soundSources_, name);
  return sound ? sound->source.get() : nullptr;
}

// ---- sounds

void AudioPlayer::PlaySound(std::string_view name, bool restart) {
  SoundSource* source = GetAudioSource(name);
  if (!source) return;
  source->SetVolume(EffectVolume());
  Play(*source, restart);
}

void AudioPlayer::PlaySoundRestart(std::string_view name) {
  // Once stopped, the source no longer counts as playing, so Play skips its branch for loops and
  // starts at once.
  StopSound(name);
  PlaySound(name, true);
}

void AudioPlayer::Play(SoundSource& source, bool restart) {
  if (source.IsPlaying() && !restart) return;
  if (source.IsPlaying() && source.loop) {
    Start(RestartAfterClip(&source));
    return;
  }
  source.Stop();
  source.Play();
}

Routine AudioPlayer::RestartAfterClip(Ref<SoundSource> source) {
  co_await Seconds(source->length());
  if (!source || !source->IsPlaying()) co_return;  // it was stopped meanwhile
  source->Stop();
  source->Play();
}

void AudioPlayer::PlaySoundAfter(std::string_view name, float delay, bool restart) {
  // The name is copied into a string, because the caller's text may no longer exist when the delay
  // ends.
  if (GetAudioSource(name)) Start(PlayLater(std::string(name), delay, restart));
}
Routine AudioPlayer::PlayLater(std::string name, float delay, bool restart) {
  co_await Seconds(delay);
  PlaySound(name, restart);
}

void AudioPlayer::StopSound(std::string_view name) {
  if (SoundSource* source = GetAudioSource(name)) source->Stop();
}
void AudioPlayer::PauseSound(std::string_view name) {
  if (SoundSource* source = GetAudioSource(name)) source->Pause();
}
void AudioPlayer::Loop(std::string_view name) {
  if (SoundSource* source = GetAudioSource(name)) source->loop = true;
}
bool AudioPlayer::IsPlaying(std::string_view name) const {
  const SoundSource* source = GetAudioSource(name);
  return source && source->IsPlaying();
}

// ---- copies at positions in the world

void AudioPlayer::PlaySound(std::string_view name, const glm::vec3& position) {
  if (const SoundSource* source = GetAudioSource(name)) PlaySound(name, source->pitch(), position);
}
void AudioPlayer::PlaySound(std::string_view name, float pitch, const glm::vec3& position) {
  PlaySound(name, 0, pitch, position);
}
void AudioPlayer::PlaySound(std::string_view name, float delay, float pitch, const glm::vec3& position) {
  if (const NamedSource* sound = Find(soundSources_, name)) Start(PlayCopy(sound, delay, pitch, position));
}

Routine AudioPlayer::PlayCopy(const NamedSource* sound, float delay, float pitch, glm::vec3 position) {
  if (delay > 0) co_await Seconds(delay);
  // Tested after the delay, so a volume changed meanwhile counts, and before a copy is taken from
  // the pool.
  if (EffectVolume() == 0) co_return;
  // The cast holds because AudioSoundRecycle makes no other kind of item. Retain has already
  // started the clip, so position, volume and pitch follow without a wait between.
  auto* copy = static_cast<AudioRecycleItem*>(PoolOf(*sound).Retain());
  if (!copy) co_return;  // all copies are playing, so nobody would notice another one
  SoundSource& source = *copy->audio;
  source.object().SetPosition(position);
  source.SetVolume(EffectVolume());
  source.SetPitch(pitch);
  co_await Seconds(source.length());
  copy->Release();
}

// Makes the pool on first use, unless WarmUp did so earlier, and copies the sound's own object.
AudioSoundRecycle& AudioPlayer::PoolOf(const NamedSource& sound) {
  for (const Pool& pool : pools_)
    if (pool.name == sound.name) return *pool.copies;
  Object* parent = object().Child("Recycle");
  if (!parent) parent = &MakeObject("Recycle", &object());
  AudioSoundRecycle& made =
      MakeObject(sound.name + "_recycle", parent).Add<AudioSoundRecycle>([&](AudioSoundRecycle& pool) {
        pool.origGo = sound.source->object();
      });
  pools_.push_back({sound.name, &made});
  return made;
}

void AudioPlayer::WarmUp(std::string_view name) {
  if (const NamedSource* sound = Find(soundSources_, name)) PoolOf(*sound).WarmUp();
}

// ---- music

void AudioPlayer::StopCurrent() {
  if (!music_) return;
  music_->source->Stop();
  // A fade may have left the volume low, so the music gets its own level back for the next time.
  music_->source->SetVolume(music_->ownVolume);
}

/// Whether this is the current music, and hasn't been stopped.
bool AudioPlayer::IsPlayingMusic(const NamedSource* music) const {
  return music && music == music_ && music->source->IsPlaying();
}

void AudioPlayer::PlayMusic(std::string_view name) {
  const NamedSource* next = Find(musicSources_, name);
  if (!next) return;
  // Tells a CrossFade under way that its music has been replaced. An unknown name returns earlier
  // and leaves the fade alone.
  nextMusic_ = nullptr;
  if (next == music_ || next->source->IsPlaying()) return;
  // The old music may have been faded. The new music begins at the same fraction of its own volume.
  const float fraction = music_ && music_->ownVolume > 0 ? music_->source->volume() / music_->ownVolume : MusicVolume();
  // The fraction must be read before this, since StopCurrent resets the old volume. Music at 0.3
  // of its own 0.6 gives 0.5, so new music with 0.4 begins at 0.2.
  StopCurrent();
  music_ = next;
  music_->source->SetVolume(fraction * music_->ownVolume);
  music_->source->Play();
}

void AudioPlayer::PlayMusic(std::string_view name, float fadeupTime) {
  if (isFading_) return PlayMusic(name);
  const NamedSource* next = Find(musicSources_, name);
  if (!IsPlayingMusic(next)) Start(FadeIn(next, fadeupTime));
}

void AudioPlayer::PlayMusic(std::string_view name, float fadeDownTime, float pauseTime, float fadeupTime) {
  if (isFading_ || !music_) return PlayMusic(name, fadeupTime);
  const NamedSource* next = Find(musicSources_, name);
  if (!IsPlayingMusic(next)) Start(CrossFade(next, fadeDownTime, pauseTime, fadeupTime));
}

Routine AudioPlayer::FadeIn(const NamedSource* next, float fadeupTime) {
  StopCurrent();
  music_ = next;
  // An unknown name gets here too: the old music has stopped and no music is current.
  if (!music_) co_return;
  isFading_ = true;
  music_->source->SetVolume(0);
  music_->source->Play();
  for (float progress = 0; progress < 1 && MusicVolume() > 0;) {
    // With a frame of 0.02 seconds and a fade of 2 seconds, progress grows by 0.01 a frame.
    progress = std::min(progress + clock.frameTime / fadeupTime, 1.0f);
    music_->source->SetVolume(music_->ownVolume * progress);
    co_await NextFrame();
  }
  isFading_ = false;
}

Routine AudioPlayer::CrossFade(const NamedSource* next, float fadeDownTime, float pauseTime, float fadeupTime) {
  isFading_ = true;
  nextMusic_ = next;
  co_await Fade(music_->source->volume(), 0, fadeDownTime);
  co_await Seconds(pauseTime);
  // Null means that PlayMusic has chosen other music meanwhile, which then stays. After an unknown
  // name it is null too, and the old music fades back in.
  if (nextMusic_) {
    StopCurrent();
    music_ = std::exchange(nextMusic_, nullptr);
    music_->source->SetVolume(0);
    music_->source->Play();
  }
  co_await Seconds(pauseTime);
  co_await Fade(0, music_->ownVolume, fadeupTime);
  isFading_ = false;
}

void AudioPlayer::PlaySound(std::string_view name, float fadeDownTime, float pauseTime, float fadeupTime) {
  SoundSource* source = GetAudioSource(name);
  if (!source) return;
  PlaySound(name, true);
  // During another fade the sound still plays, but the music is left alone.
  if (!isFading_ && music_ && MusicVolume() > 0) Start(Duck(fadeDownTime, pauseTime, fadeupTime));
}

Routine AudioPlayer::Duck(float fadeDownTime, float pauseTime, float fadeupTime) {
  isFading_ = true;
  // The music returns to the volume it had, which needn't be its own level.
  const float before = music_->source->volume();
  co_await Fade(before, 0, fadeDownTime);
  co_await Seconds(pauseTime);
  co_await Fade(0, before, fadeupTime);
  isFading_ = false;
}

/// Fades the current music, even if that changes meanwhile. If the player turns the music off, it is silent at once.
Routine AudioPlayer::Fade(float from, float to, float seconds) {
  for (float progress = 0; progress < 1 && MusicVolume() > 0;) {
    progress = std::min(progress + clock.frameTime / seconds, 1.0f);
    music_->source->SetVolume(SmoothStep(from, to, progress));
    co_await NextFrame();
  }
  if (MusicVolume() == 0) music_->source->SetVolume(0);
}

void AudioPlayer::StopMusic() {
  // Pausing keeps the place in the music for RestartMusic.
  if (music_) music_->source->Pause();
}
void AudioPlayer::RestartMusic() {
  if (music_ && !pausedByApplication_ && !music_->source->IsPlaying()) music_->source->Play();
}

void AudioPlayer::Step() {
  // music_ is tested first, so without music the flag stays set until there is some.
  if (music_ && std::exchange(*musicVolumeChanged, false)) music_->source->SetVolume(MusicVolume());
}

void AudioPlayer::OnApplicationPause(bool paused) {
  if (!music_) return;
  // Only music that was playing is marked, so music halted by StopMusic stays silent on return.
  if (paused && music_->source->IsPlaying()) {
    pausedByApplication_ = true;
    music_->source->Pause();
  } else if (!paused && std::exchange(pausedByApplication_, false)) {
    music_->source->Play();
  }
}

}  // namespace play
