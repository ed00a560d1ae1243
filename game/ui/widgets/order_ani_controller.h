#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/listener.h"
#include "engine/core/routine.h"

namespace play {

class ClipPlayer;

/// Plays the animations of a screen one after another.
struct OrderAniController {
  static void ResetAnimationState(ClipPlayer& animation);  // shows the first picture of its own clip
  static Routine DoSomethingAfterAnimatorDone(Ref<ClipPlayer> animation, std::function<void()> action = {});
  /// Starts a clip anew in place of all others, and shows its first picture in this frame already.
  static void ShowState(ClipPlayer& animation, std::string_view clip);
  static Routine PlayToEnd(Ref<ClipPlayer> animation, std::string clip);  // the same, and waits for it by real time
  /// Whatever can be awaited can be a step, an animation by the routine above.
  static Routine DoAndDo(std::vector<Routine> steps, std::function<void()> last);
};

}  // namespace play
