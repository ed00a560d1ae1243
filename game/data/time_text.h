#pragma once

#include <cstdint>
#include <string>

#include "engine/core/date_time.h"
#include "engine/core/enumeration.h"

namespace play {

/// How the remaining time is written.
ENUMERATION(TimeFormat,
  Units,                               // 2d 3h, 3h 4m, 4m 5s: the two largest units, in the player's language
  Hours,                               // 51:04:05
  Minutes,                             // 04:05
  Seconds)  // 5

std::int64_t WholeSeconds(Duration duration);  // 0 for a negative duration
/// Leaves out fractions of a second, and writes a negative duration as zero.
std::string TimeText(Duration remaining, TimeFormat format = TimeFormat::Units);
/// For a number of seconds that comes from a server, even a huge one: 2d3h, 3h4m, at least 0h1m, or "-" if no time is
/// left.
std::string ServerTimeText(std::int64_t secondsLeft);

}  // namespace play
