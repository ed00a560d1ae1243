/*
 * Keeps the timer registered with GameStats in Powerup, where RanOut and Lasts read it.
 */
#include "game/track/powerups/i_character_attachment.h"

#include "game/run/game_stats.h"

namespace play {

void ICharacterAttachment::StartTimer(PropType type) {
  GameStats& stats = GameStats::Instance();
  ++stats.pickedUpPowerups;
  Powerup = stats.RegisterPowerup(type);
}

}  // namespace play
