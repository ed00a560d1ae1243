#pragma once

#include <cstdint>
#include <string>

#include "engine/core/date_time.h"
#include "engine/core/enumeration.h"

namespace play {

/// How a time left is written.
ENUMERATION(TimeForm,
  Units,                               // 2d 3h, 3h 4m, 4m 5s: the two largest units, in the player's language
  Hours,                               // 51:04:05
  Minutes,                             // 04:05
  Seconds)  // 5

std::int64_t WholeSeconds(Span span);  // none of a negative one
/// Whole seconds only; a negative span reads as zero.
std::string TimeText(Span left, TimeForm form = TimeForm::Units);
/// Of seconds as a server tells them, however many: 2d3h, 3h4m, at least 0h1m, and "-" when none are left.
std::string ServerTimeText(std::int64_t secondsLeft);

}  // namespace play
