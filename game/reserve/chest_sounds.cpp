/*
 * Starts a chest's jingle first and then fades the music for it.
 */
#include "game/reserve/chest_sounds.h"

#include "engine/core/fields.h"
#include "engine/sound/sound_source.h"

namespace play {

DEFINE(ChestSound)
DEFINE(ChestOpenSound)
DEFINE(ChestShowSound)

void ChestSound::Play() {
  OwnSound::Play();
  FadeMusic(fadeUpTime, pauseTime);
}

}  // namespace play
