#pragma once

#include <functional>
#include <vector>

#include "engine/core/listener.h"
#include "engine/core/routine.h"

namespace play {

class ClipPlayer;

/// Plays the animations of a screen one after another.
struct OrderAniController {
  static void ResetAnimationState(ClipPlayer& animation);  // shows the first picture of its own clip
  static Routine DoSomethingAfterAnimatorDone(Ref<ClipPlayer> animation, std::function<void()> action = {});
  /// Whatever can be awaited can be a step, an animation by the routine above.
  static Routine DoAndDo(std::vector<Routine> steps, std::function<void()> last);
};

}  // namespace play
