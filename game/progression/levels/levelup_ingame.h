#pragma once

#include <functional>

namespace play {

class Object;

/// Celebrates a new level during a run. It isn't seen yet.
struct LevelupIngame {
  static void startlable() {}
  /// An icon flies from the runner to a part of the display, and then `complete` is called.
  static void MoveTowards(const Object& /*from*/, const Object& /*target*/, const std::function<void()>& complete) {
    complete();
  }
};

}  // namespace play
