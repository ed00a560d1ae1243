/*
 * Turns a remaining time into text, either from a Duration or from a raw number of seconds. The
 * Duration is first cut to whole seconds, and the format then decides how they are split. The
 * forms with two units share the same helpers, which pick the pair by size and drop what is
 * smaller. All the arithmetic is in 64 bits, so that huge values still work.
 */
#include "game/data/time_text.h"

#include <algorithm>

#include "engine/core/text.h"
#include "game/data/language_key.h"
#include "game/data/strings.h"

namespace play {

namespace {

using enum LanguageKey;

std::string TwoUnits(std::int64_t large, LanguageKey largeUnit, std::int64_t small, LanguageKey smallUnit,
                     std::string_view separator = " ") {
  return Format("{0}{1}{2}{3}{4}", large, Strings::Get(largeUnit), separator, small, Strings::Get(smallUnit));
}

std::string DaysOrHours(std::int64_t minutes, std::string_view separator = " ") {
  const std::int64_t hours = minutes / 60;
  // With 3059 minutes, there are 50 hours, so the result is 2d 2h and the last 59 minutes are
  // dropped.
  if (hours < 24)
    return TwoUnits(hours, UI_POPUP_TRY_HOVERBOARD_TIME_H, minutes % 60, UI_POPUP_TRY_HOVERBOARD_TIME_M, separator);
  return TwoUnits(hours / 24, UI_POPUP_TRY_HOVERBOARD_TIME_D, hours % 24, UI_POPUP_TRY_HOVERBOARD_TIME_H, separator);
}

std::string InUnits(std::int64_t seconds) {
  if (seconds >= 3600) return DaysOrHours(seconds / 60);
  return TwoUnits(seconds / 60, UI_POPUP_TRY_HOVERBOARD_TIME_M, seconds % 60, UI_POPUP_TRY_HOVERBOARD_TIME_S);
}

}  // namespace

std::int64_t WholeSeconds(Duration duration) {
  // The division cuts towards zero, so 1.9 seconds become 1.
  return std::max<std::int64_t>(duration.ticks, 0) / Duration::ticksPerSecond;
}

std::string TimeText(Duration remaining, TimeFormat format) {
  const std::int64_t seconds = WholeSeconds(remaining);
  switch (format) {
    case TimeFormat::Units: return InUnits(seconds);
    // The hours don't wrap at 24, so 183845 seconds give 51:04:05.
    case TimeFormat::Hours: return Format("{0:D2}:{1:D2}:{2:D2}", seconds / 3600, seconds / 60 % 60, seconds % 60);
    case TimeFormat::Minutes: return Format("{0:D2}:{1:D2}", seconds / 60, seconds % 60);
    case TimeFormat::Seconds: break;
  }
  return ToString(seconds);
}

std::string ServerTimeText(std::int64_t secondsLeft) {
  // With 59 seconds left, the division gives 0 minutes. Raising that to 1 keeps 0h0m from being
  // shown while time is left.
  return secondsLeft > 0 ? DaysOrHours(std::max<std::int64_t>(secondsLeft / 60, 1), "") : "-";
}

}  // namespace play
