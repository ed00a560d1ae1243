#pragma once

#include <string>

#include "engine/motion/clip_player.h"

namespace play {

/// Holds the pose that a clip has at `normalizedTime`, from 0 to 1. Does nothing if the player is null or has no such
/// clip.
inline void Freeze(ClipPlayer* player, const std::string& clip, float normalizedTime) {
  ClipState* state = player ? player->State(clip) : nullptr;
  if (!state) return;
  state->SetNormalizedTime(normalizedTime);
  state->SetSpeed(0);
  player->Play(clip);
}

}  // namespace play
