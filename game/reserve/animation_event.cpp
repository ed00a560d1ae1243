/*
 * Adds events to clips without duplicates. Two events count as the same if time and action are
 * equal, whatever their arguments, so a second one with a new argument is refused.
 */
#include "game/reserve/animation_event.h"

#include <algorithm>

#include "engine/motion/clip_player.h"

namespace play {

bool TryAddAnimationEvent(ClipPlayer& animation, std::string_view clipName, const Clip::Event& aniEvent) {
  const ClipState* state = animation.State(clipName);
  if (!state) return false;
  const auto isSame = [&](const Clip::Event& other) {
    return other.time == aniEvent.time && other.action == aniEvent.action;
  };
  if (std::ranges::any_of(state->clip()->events(), isSame)) return false;
  state->clip()->AddEvent(aniEvent.time, aniEvent.action, aniEvent.argument);
  return true;
}

}  // namespace play
