/*
 * Turns events of the character, the run and the flypack into sounds of the AudioPlayer. Started
 * connects the handlers, and most of them just choose a name and play it from the start. The two
 * loops, for the flypack and the mine car, need more care: they are paused and resumed with the
 * run.
 */
#include "game/presentation/audio/character_audio.h"

#include "engine/core/fields.h"
#include "engine/device/application.h"
#include "game/presentation/audio/audio_player.h"
#include "game/run/game.h"
#include "game/run/states/flypack.h"
#include "game/run/states/mine_car.h"
#include "game/screens/hud/ingame/slidein_powerup_helper.h"
#include "game/track/powerups/helmet.h"

namespace play {

DEFINE(CharacterAudio)

namespace {

constexpr const char* flightLoop = "vesko_Hr_flyPack_mainLOOP";
void Play(const char* name) { AudioPlayer::Instance().PlaySound(name, true); }

}  // namespace

void CharacterAudio::Started() {
  using Self = CharacterAudio;
  character_ = Get<Character>();
  character_->OnChangeTrack.Add(this, &Self::HandleOnChangeTrack);
  character_->OnJump.Add(this, &Self::HandleOnJump);
  character_->OnRoll.Add(this, &Self::HandleOnRoll);
  character_->OnLanding.Add(this, &Self::HandleOnLanding);
  character_->OnStumble.Add(this, &Self::HandleOnStumble);
  // Without a run there is nothing to pause, so these handlers are left unconnected.
  if (Game* game = Game::Instance()) {
    game->OnTurboHeadstartInput.Add(this, &Self::HandleOnTurboHeadstartInput);
    game->OnPauseChange.Add(this, &Self::PauseLoops);
    // Without the focus, a run stands still, although it isn't paused yet.
    application->focusChanged.Add(this, [this, game](bool focus) {
      // If the run is already paused, regaining the focus mustn't bring the loop back.
      if (!game->isPaused()) PauseLoops(!focus);
    });
  }
  SlideinPowerupHelper::OnScoreBoostActivated().Add(this, &Self::HandleOnScoreBoostActivated);
  if (Flypack* jet = Flypack::Instance()) {
    jet->OnStart.Add(this, &Self::OnStartFlypack);
    jet->OnStop.Add(this, &Self::OnStopFlypack);
  }
}

void CharacterAudio::HandleOnChangeTrack(OnChangeTrackDirection) {
  AudioPlayer::Instance().PlaySound("vesko_Hr_run_dodge", character_->object().position());
}
void CharacterAudio::HandleOnJump() {
  Play(Game::Instance()->HasSuperShoes() ? "vesko_Hr_superSneakers_jump" : "vesko_Hr_run_jump");
}
void CharacterAudio::HandleOnRoll() { Play("vesko_Hr_run_roll"); }

void CharacterAudio::HandleOnLanding(Object&) {
  // A landing that goes straight into a roll makes no landing sound.
  if (character_->isRolling) return;
  Play(Helmet::Instance().IsActive && character_->IsAboveGround() ? "vesko_Hr_H_land" : "vesko_Hr_landing");
}

void CharacterAudio::HandleOnStumble(StumbleType type, StumbleHorizontalHit, StumbleVerticalHit, const std::string&) {
  // Bush and side stumbles have their own sounds, and other types share the last one.
  Play(type == StumbleType::Bush   ? "vesko_Hr_stumble_bush"
       : type == StumbleType::Side ? "vesko_Hr_stumble_side"
                                   : "vesko_Hr_stumble");
}

void CharacterAudio::HandleOnTurboHeadstartInput() { Play("vesko_Hr_turboheadstart"); }
void CharacterAudio::HandleOnScoreBoostActivated() { Play("vesko_Hr_powerUp"); }

void CharacterAudio::OnStartFlypack(bool isHeadstart) {
  if (!isHeadstart) Play("vesko_Hr_powerUp");
  // The music fades out in 0.5 seconds, stays silent for 0.5 and returns within 1, so it is back
  // after about 2 seconds.
  AudioPlayer::Instance().PlaySound(flightLoop, 0.5f, 0.5f, 1);
}
void CharacterAudio::OnStopFlypack() {
  AudioPlayer::Instance().StopSound(flightLoop);
  Play("vesko_Hr_powerDown");
}

/// Sounds continue while the run is paused, and a loop would never end.
void CharacterAudio::PauseLoops(bool paused) {
  AudioPlayer& audio = AudioPlayer::Instance();
  const CharacterState* state = Game::Instance()->characterState();
  // The current state decides which loop is concerned. In other states there is none, and nothing
  // is paused or started.
  const char* loop = state == Flypack::Instance() ? flightLoop : state == MineCar::Instance() ? "mine_loop" : nullptr;
  if (!loop) return;
  // Resuming passes false, so a loop that is still playing isn't restarted.
  if (paused) audio.PauseSound(loop);
  else audio.PlaySound(loop, false);  // at the volume that is set now
}

}  // namespace play
