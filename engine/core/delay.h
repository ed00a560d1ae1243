#pragma once

#include <functional>

#include "engine/core/component.h"

namespace play {

/// Runs routines that outlive the object which starts them.
class CoroutineC : public Component {
 public:
  COMPONENT(CoroutineC)
  static CoroutineC& Instance();                          // lives until the program ends
  static RoutineHandle StartCoroutineC(Routine routine);  // its first section inside the call
  static void StopCoroutineC(const RoutineHandle& routine);
};

/// Does something later, once.
struct DelayInvoke {
  /// After so many seconds of game time, at the earliest in the next frame; or of real time, and then at once when the
  /// delay is 0 or less.
  static RoutineHandle delayDo(std::function<void()> action, float delayTime, bool ignoreTimeScale = false);
  static void stopCoroutine(const RoutineHandle& delayed);

  // The same as routines for one's own object.
  static Routine start(std::function<void()> action, float delayTime);
  static Routine startIgnoreTimeScale(std::function<void()> action, float delayTime);
};

}  // namespace play
