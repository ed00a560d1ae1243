/*
 * Runs the time of the coin magnet: its routine holds HandMagnet's shared `held` from start to
 * end, and HandMagnet acts on that.
 */
#include "game/track/powerups/coin_magnet.h"

#include "engine/core/global.h"
#include "game/presentation/audio/audio_player.h"
#include "game/run/runner/character.h"
#include "game/track/powerups/hand_magnet.h"

namespace play {

CoinMagnet& CoinMagnet::Instance() {
  static Global<CoinMagnet> magnet;
  return *magnet;
}

Routine CoinMagnet::Begain() {
  VariableBool& held = HandMagnet::Instance().held;
  StartTimer(PropType::coinmagnet);
  Character::Instance()->StopStumble();
  AudioPlayer::Instance().PlaySound("bmx_magnet_on", true);
  held.Add(this);
  IsActive = true;

  while (Lasts()) co_await NextFrame();

  IsActive = false;
  // Has to come before the test of held() below. If someone else still holds the magnet, it isn't
  // switched off, so no sound plays.
  held.Remove(this);
  if (RanOut() && !held()) AudioPlayer::Instance().PlaySound("bmx_magnet_off", true);
}

void CoinMagnet::CheckMagentMineCarEnd(bool isInGame) {
  if (isInGame) HandMagnet::Instance().UpdateFigure();
}

}  // namespace play
