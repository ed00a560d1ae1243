/*
 * Plays two sounds through one SoundSource: a ticking loop for a count and a single VIP sound.
 * PlayCoinSound starts the Tick routine or retunes the running one through octave_. StopScoreSound
 * only clears isTicking_, which Tick sees after its current wait.
 */
#include "game/presentation/audio/score_counter_sound_player.h"

#include <cmath>

#include "engine/core/fields.h"
#include "engine/sound/sound_source.h"
#include "game/presentation/audio/audio_player.h"
#include "game/profile/player_info.h"

namespace play {

DEFINE(ScoreCounterSoundPlayer)

void ScoreCounterSoundPlayer::Created() {
  scoreSource_ = object().Add<SoundSource>();
  scoreSource_->SetVolume(volume);
}

void ScoreCounterSoundPlayer::Play(const Asset<SoundClip>& clip, float pitch) {
  if (!clip) return;
  scoreSource_->clip = clip;
  scoreSource_->SetPitch(pitch);
  scoreSource_->Play();
}

void ScoreCounterSoundPlayer::PlayCoinSound(float countFactor) {
  if (AudioPlayer::Instance().EffectVolume() == 0 || PlayerInfo::Instance().leveluping) return;
  octave_ = countFactor;
  if (std::exchange(isTicking_, true)) return;
  StopRoutines();  // cancels the final tick of the previous count
  Start(Tick());
}

Routine ScoreCounterSoundPlayer::Tick() {
  while (isTicking_) {
    // exp2 turns octaves into pitch: 0 plays at 1, 0.5 at about 1.41 and 1 at 2.
    Play(scoreSound, std::exp2(octave_));
    co_await Seconds(stepDelay);
  }
  Play(scoreSound, 2);
}

void ScoreCounterSoundPlayer::StopScoreSound() { isTicking_ = false; }

void ScoreCounterSoundPlayer::PlayVipSound() {
  if (AudioPlayer::Instance().EffectVolume() != 0) Play(vipSound, 1);
}
// The source is shared, so this also cuts off a tick.
void ScoreCounterSoundPlayer::StopVipSound() { scoreSource_->Stop(); }

}  // namespace play
