#pragma once

#include <string>
#include <string_view>

#include "engine/core/date_time.h"

namespace play {

/// Cool-downs that several screens share by name. A cool-down is over until it is first started, and survives a
/// restart. With a name that was never added, the functions do nothing, texts are empty, and the cool-down is never
/// over.
struct WatchFreeViewSystem {
  static void AddNewTime(std::string_view key, int seconds);  // adds a cool-down of this length, unless the name exists
  static void RemoveTime(std::string_view key);               // the end of the cool-down stays stored
  static void SetFreeTime(std::string_view key);              // starts the cool-down again
  static bool IsCoolingDownOver(std::string_view key);
  static Duration TimeLeft(std::string_view key);               // zero or less once it is over
  static std::string GetCoolingDownTime(std::string_view key);  // the time left, such as "2d 3h"
};

}  // namespace play
