/*
 * Keeps PlayerInfo's double score on while the timer lasts, and switches it off when the routine
 * ends or Reset cuts it short.
 */
#include "game/track/powerups/double_score_multiplier.h"

#include "engine/core/global.h"
#include "game/presentation/audio/audio_player.h"
#include "game/profile/player_info.h"

namespace play {

DoubleScoreMultiplier& DoubleScoreMultiplier::Instance() {
  static Global<DoubleScoreMultiplier> multiplier;
  return *multiplier;
}

Routine DoubleScoreMultiplier::Begain() {
  StartTimer(PropType::doubleMultiplier);
  PlayerInfo::Instance().SetDoubleScore(true);

  while (Lasts()) co_await NextFrame();

  PlayerInfo::Instance().SetDoubleScore(false);
  if (RanOut()) AudioPlayer::Instance().PlaySound("vesko_Hr_powerDown", true);
}

// A routine that is dropped doesn't reach its last lines, so without this the score would stay
// doubled.
void DoubleScoreMultiplier::Reset() { PlayerInfo::Instance().SetDoubleScore(false); }

}  // namespace play
