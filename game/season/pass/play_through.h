#pragma once

#include "engine/core/routine.h"
#include "engine/motion/clip_player.h"

namespace play {

/// Plays a clip from its start and waits for its length, in real time.
inline Routine PlayThrough(Ref<ClipPlayer> player, const char* clip) {
  player->Stop();
  player->Play(clip);
  if (const ClipState* state = player->State(clip)) co_await RealSeconds(state->length());
}

}  // namespace play
