#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/ref_target.h"
#include "engine/core/routine.h"

namespace play {

class ClipPlayer;

/// Plays the animations of a screen one after another.
struct OrderAniController {
  static void ResetAnimationState(ClipPlayer& animation);  // shows the start of the default clip
  /// Plays the default clip, and then calls `action`.
  static Routine DoSomethingAfterAnimatorDone(Ref<ClipPlayer> animation, std::function<void()> action = {});
  /// Starts a clip from its beginning, in place of all others, and shows its first pose at once.
  static void PlayFromStart(ClipPlayer& animation, std::string_view clip);
  static Routine PlayToEnd(Ref<ClipPlayer> animation, std::string clip);  // the same, and waits until the clip ends
  /// Runs the steps one after another, and then calls `last`. For an animation, use PlayToEnd as a step.
  static Routine DoAndDo(std::vector<Routine> steps, std::function<void()> last);
};

}  // namespace play
