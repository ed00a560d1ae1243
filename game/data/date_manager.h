#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "engine/core/date_time.h"

namespace play {

/// Unix seconds, days and weeks as the server counts them. All times are UTC.
struct DateManager {
  static DateTime TranslateServeTimeStampToDateTime(std::int64_t timeStamp);
  static int TranslateDateTimeToTimeStamp(DateTime time);  // limited to 32 bits: from 1901 to 2038
  /// Reads Unix seconds in decimal. Returns nullopt for any other text, and for times outside the years 1 to 9998.
  static std::optional<DateTime> ParseTimeStamp(std::string_view text);

  static double CalcDeltaTime(DateTime now);            // seconds to the next midnight
  static std::string CalcWeekRankString(DateTime now);  // "202602": the year and the week, which begins on Monday

  // `fremdness`: weeks begin on Sunday instead of Monday.
  static int CalcWeekOfYear(DateTime date, bool fremdness);                // week 1 is the week of 1 January
  static Duration CalcRemainTimeToWeekend(DateTime date, bool fremdness);  // until the next week begins
  // By the server's clock: `ticks` is a server time in Unix seconds, which arrived at the real time `time`.
  static Duration CalcRemainTimeToWeekend(std::int64_t ticks, double time);
  static std::string TopRunRemainTimeToString(std::int64_t ticks, double time);  // "51:04:05 left"

  // Whole seconds from now, by the device's clock, until …
  static int TheDayAfterTomorrow();  // … the beginning of that day
  static int NextSaturday();         // … 12:30 on Saturday. From noon on a Saturday, this is the next Saturday
};

}  // namespace play
