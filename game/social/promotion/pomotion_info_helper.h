#pragma once

namespace play {

/// What the makers' other games offer. Nothing yet.
struct PomotionInfoHelper {
  static bool IsShowing() { return false; }  // there is something to show
};

}  // namespace play
