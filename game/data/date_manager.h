#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "engine/core/date_time.h"

namespace play {

/// Unix seconds, days and weeks as the server counts them. All moments are UTC.
struct DateManager {
  static DateTime TranslateServeTimeStampToDateTime(std::int64_t timeStamp);
  static int TranslateDateTimeToTimeStamp(DateTime time);  // stops at the ends of 32 bits, in 1901 and 2038
  /// Unix seconds written in decimal; none for any other text, and for moments near or beyond the calendar's ends.
  static std::optional<DateTime> ParseTimeStamp(std::string_view text);

  static double CalcDeltaTime(DateTime now);            // seconds to the next midnight
  static std::string CalcWeekRankString(DateTime now);  // "202602": the year and the week, which begins on Monday

  // With `fremdness` weeks begin on Sunday, else on Monday. Week 1 is the one that holds 1 January.
  static int CalcWeekOfYear(DateTime date, bool fremdness);
  static Span CalcRemainTimeToWeekend(DateTime date, bool fremdness);
  // For a server time of `ticks` Unix seconds, which arrived at the real time `time`.
  static Span CalcRemainTimeToWeekend(std::int64_t ticks, double time);
  static std::string TopRunRemainTimeToString(std::int64_t ticks, double time);  // "51:04:05 left"

  // Whole seconds from now, by the device's clock
  static int TheDayAfterTomorrow();  // to its beginning
  static int NextSaturday();         // to 12:30; from noon of a Saturday on, to the next one's
};

}  // namespace play
