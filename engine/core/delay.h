#pragma once

#include <functional>

#include "engine/core/component.h"

namespace play {

/// Runs routines that should go on after the object that started them is gone.
class CoroutineC : public Component {
 public:
  COMPONENT(CoroutineC)
  static CoroutineC& Instance();                          // lives until the program ends
  static RoutineHandle StartCoroutineC(Routine routine);  // the part up to its first wait runs before this returns
  static void StopCoroutineC(const RoutineHandle& routine);
};

/// Calls a function once, after a delay.
struct DelayInvoke {
  /// `delayTime` is in seconds of game time, and `action` is called in the next frame at the earliest. With
  /// `ignoreTimeScale` it is in seconds of real time, and a delay of 0 or less calls `action` at once.
  static RoutineHandle delayDo(std::function<void()> action, float delayTime, bool ignoreTimeScale = false);
  static void stopCoroutine(const RoutineHandle& delayed);

  // The same, as routines that you can start on a component of your own.
  static Routine start(std::function<void()> action, float delayTime);
  static Routine startIgnoreTimeScale(std::function<void()> action, float delayTime);
};

}  // namespace play
