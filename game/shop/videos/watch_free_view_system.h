#pragma once

#include <string>
#include <string_view>

#include "engine/core/date_time.h"

namespace play {

/// Cool-downs that several screens share by name. Each is over until it is first set, and outlasts a restart. For a
/// name that was never added nothing happens, the text is empty and it is never over.
struct WatchFreeViewSystem {
  static void AddNewTime(std::string_view key, int seconds);  // the first interval of a name holds
  static void RemoveTime(std::string_view key);               // its end stays stored
  static void SetFreeTime(std::string_view key);              // starts it anew
  static bool IsCoolingDownOver(std::string_view key);
  static Span TimeLeft(std::string_view key);                   // not above zero once it is over
  static std::string GetCoolingDownTime(std::string_view key);  // what is left: 2d 3h
};

}  // namespace play
