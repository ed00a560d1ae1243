#pragma once

#include <string_view>

namespace play {

/// Named waiting times. None has been named yet.
struct WatchFreeViewSystem {
  static void AddNewTime(std::string_view /*key*/, int /*seconds*/) {}  // names one, once
  static bool IsCoolingDownOver(std::string_view /*key*/) { return false; }
};

}  // namespace play
