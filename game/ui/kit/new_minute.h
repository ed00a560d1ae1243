#pragma once

#include <cstdint>
#include <utility>

#include "engine/core/clock.h"

namespace play {

/// Tells a screen when to update the remaining times that it shows: at the start of each minute, and at once after the
/// phone has slept. For a time with seconds, use a Countdown instead.
class NewMinute {
 public:
  /// True in the first call of each minute.
  bool HasBegun() {
    const std::int64_t now = clock.utc().unixSeconds() / 60;
    return std::exchange(minute_, now) != now;
  }

 private:
  std::int64_t minute_ = 0;
};

}  // namespace play
