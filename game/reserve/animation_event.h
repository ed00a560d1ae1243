#pragma once

#include <string_view>

#include "engine/motion/clip.h"

namespace play {

class ClipPlayer;

/// Lets the clip that `animation` plays under this name bring the event, unless it does so already.
bool TryAddAnimationEvent(ClipPlayer& animation, std::string_view clipName, const Clip::Event& aniEvent);

}  // namespace play
