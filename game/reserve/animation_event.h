#pragma once

#include <string_view>

#include "engine/motion/clip.h"

namespace play {

class ClipPlayer;

/// Adds an event to the clip that `animation` has under this name. Returns false if there is no such clip, or if it
/// already has the event.
bool TryAddAnimationEvent(ClipPlayer& animation, std::string_view clipName, const Clip::Event& aniEvent);

}  // namespace play
