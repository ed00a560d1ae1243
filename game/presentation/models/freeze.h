#pragma once

#include <string>

#include "engine/motion/clip_player.h"

namespace play {

/// Holds the pose of a clip at a moment from 0 to 1. Does nothing without the player or that clip.
inline void Freeze(ClipPlayer* player, const std::string& clip, float moment) {
  ClipState* state = player ? player->State(clip) : nullptr;
  if (!state) return;
  state->SetNormalizedTime(moment);
  state->SetSpeed(0);
  player->Play(clip);
}

}  // namespace play
