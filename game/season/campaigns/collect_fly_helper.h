#pragma once

namespace play {

/// Counts what is collected for the battle pass in a run. It isn't seen yet.
struct CollectFlyHelper {
  static void Init() {}  // running begins
  static void Show() {}
  static void Hide() {}
};

/// The same for the week's collection.
struct WeeklyCollectFlyHelper {
  static void Show() {}
  static void Hide() {}
};

}  // namespace play
