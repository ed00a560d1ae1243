#include "game/run/revive/revive.h"

#include "engine/core/fields.h"
#include "engine/core/the_one.h"
#include "engine/draw/particles.h"
#include "game/presentation/audio/audio_player.h"
#include "game/run/game.h"
#include "game/run/runner/character.h"
#include "game/run/states/mine_car.h"
#include "game/screens/hud/ingame/ingame_screen.h"
#include "game/track/laying/track_controller.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

DEFINE(Revive)

Revive* Revive::Instance() { return TheOne<Revive>(); }

/// The routine runs on this component, because Game often stops all of its own routines.
void Revive::SendSkipRevive() { Start(Game::Instance()->SkipRevive()); }

Routine Revive::ReviveNow() {
  if (reviveParticle) reviveParticle->Play();
  AudioPlayer::Instance().PlaySound("vesko_deat combo", 0.5f, 0.5f, 1.5f);
  co_await Seconds(WaitForParticlesDelay);

  Game& game = *Game::Instance();
  Character& runner = *Character::Instance();
  TrackController& track = *TrackController::Instance();
  track.LayEmptyPieces(runner.z, RemoveObstaclesDistance * game.NormalizedGameSpeed());
  OnRevive();
  game.Revive1();
  if (!MineCar::HasRunner()) OnSwitchToRunning();
  co_await NextFrame();

  runner.isJumping = true;  // the runner drops onto the street, and lands there as after a jump
  runner.isFalling = false;
  IngameScreen* display = IngameScreen::Instance();
  if (display && UIScreenController::Instance().GetTopScreenName() == "IngameUI") display->CountDown();

  game.isReadyForSlideinPowerups = true;
  if (!track.AllowHeadStart()) game.canshowHead2000 = false;
  if (reviveParticle) reviveParticle->Stop();
}

}  // namespace play
