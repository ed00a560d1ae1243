/*
 * Checks DateTime, Duration and their text formats against fixed values. A time is a count of
 * ticks since the start of the year 1 and ends with the year 9999; results beyond that throw
 * instead of wrapping around. Parsing, in contrast, reports unusable text by an empty optional.
 */
#include "engine/core/date_time.h"

#include <gtest/gtest.h>

#include <limits>
#include <stdexcept>

namespace play {
namespace {

TEST(DateTime, KnowsTheCalendar) {
  // Weekdays count from Monday as 1. The rows are edges: the first and last second of the
  // calendar, the leap day of a century year, day 366, and 2147483648, the first second that a
  // signed 32-bit count can't hold.
  struct {
    DateTime time;
    int weekDay, dayOfYear;
    std::int64_t unixSeconds;
  } cases[] = {
      {DateTime(), 1, 1, -62135596800},
      {DateTime(1970, 1, 1), 4, 1, 0},
      {DateTime(2000, 2, 29, 1, 2, 3), 2, 60, 951786123},
      {DateTime(2024, 12, 31), 2, 366, 1735603200},
      {DateTime(2038, 1, 19, 3, 14, 8), 2, 19, 2147483648},
      {DateTime(9999, 12, 31, 23, 59, 59), 5, 365, 253402300799},
  };
  for (const auto& [time, weekDay, dayOfYear, unixSeconds] : cases) {
    EXPECT_EQ(time.weekDay(), weekDay) << ToString(time);
    EXPECT_EQ(time.dayOfYear(), dayOfYear) << ToString(time);
    EXPECT_EQ(time.unixSeconds(), unixSeconds) << ToString(time);
    EXPECT_EQ(DateTime::FromUnixSeconds(unixSeconds), time);
    EXPECT_EQ(DateTime(time.year(), time.month(), time.day(), time.hour(), time.minute(), time.second()), time);
  }
  // From the year 1 to 1970 there are 62135596800 seconds, at 10,000,000 ticks each.
  EXPECT_EQ(DateTime(1970, 1, 1).ticks(), 621355968000000000);
  EXPECT_EQ(DateTime(2024, 3, 1, 5, 6, 7).midnight() - Duration::Days(1), DateTime(2024, 2, 29));
  // Half a second before 1970 counts as 0, not as the -1 that rounding down would give.
  EXPECT_EQ((DateTime(1970, 1, 1) - Duration::Seconds(0.5)).unixSeconds(), 0);
}

TEST(DateTime, RefusesWhatLiesOutsideTheCalendar) {
  EXPECT_THROW(DateTime(2023, 2, 29), std::out_of_range);
  EXPECT_THROW(DateTime(2023, 13, 1), std::out_of_range);
  // Day 257 would pass as day 1 if it were narrowed to eight bits before the check.
  EXPECT_THROW(DateTime(2023, 1, 256 + 1), std::out_of_range);
  EXPECT_THROW(DateTime(2023, 1, 1, 24), std::out_of_range);
  EXPECT_THROW(DateTime(0, 1, 1), std::out_of_range);
  EXPECT_THROW(DateTime() - Duration{1}, std::out_of_range);
  EXPECT_THROW(DateTime(9999, 12, 31) + Duration::Days(1), std::out_of_range);
  // One second after the last row of the calendar test; the next line is one second before its
  // first row.
  EXPECT_THROW(DateTime::FromUnixSeconds(253402300800), std::out_of_range);
  EXPECT_THROW(DateTime::FromUnixSeconds(-62135596801), std::out_of_range);
  // With these limits the sum or difference can itself overflow 64 bits, so checking only the
  // result would come too late. The minimum also has no positive counterpart, so subtracting can't
  // simply add the negated duration.
  for (const std::int64_t huge : {std::numeric_limits<std::int64_t>::min(), std::numeric_limits<std::int64_t>::max()}) {
    EXPECT_THROW(DateTime::FromUnixSeconds(huge), std::out_of_range);
    EXPECT_THROW(DateTime(9999, 12, 31) + Duration{huge}, std::out_of_range);
    EXPECT_THROW(DateTime(9999, 12, 31) - Duration{huge}, std::out_of_range);
  }
  // Durations have no calendar limits, only that of their 64-bit count, hence the other exception
  // type. A billion days would be 8.64e20 ticks, and the maximum is about 9.22e18.
  EXPECT_THROW(Duration::Days(1e9), std::overflow_error);
  EXPECT_THROW(Duration{std::numeric_limits<std::int64_t>::max()} + Duration{1}, std::overflow_error);
}

TEST(Duration, PartsAreNotTotalsAndKeepTheSign) {
  // 26 hours are split into 1 day and 2 hours, and 4.9 seconds are cut to 4, while the total stays
  // 93600 + 180 + 4.9.
  const Duration duration = Duration::Hours(26) + Duration::Minutes(3) + Duration::Seconds(4.9);
  EXPECT_EQ(duration.days(), 1);
  EXPECT_EQ(duration.hours(), 2);
  EXPECT_EQ(duration.minutes(), 3);
  EXPECT_EQ(duration.seconds(), 4);
  EXPECT_DOUBLE_EQ(duration.totalSeconds(), 93784.9);
  // Parts are cut toward zero, so a negated duration has the negated parts; rounding down would
  // give -2 days here.
  EXPECT_EQ((-duration).days(), -1);
  EXPECT_EQ((-duration).hours(), -2);
  EXPECT_EQ((-duration).minutes(), -3);
  EXPECT_EQ((-duration).seconds(), -4);
}

TEST(DateTime, IsWrittenAndReadInFixedFormats) {
  const DateTime time(2029, 3, 4, 5, 6, 7), day(2029, 3, 4);
  EXPECT_EQ(ToString(time), "03/04/2029 05:06:07");
  EXPECT_EQ(TableText(time), "2029/03/04 05:06:07");
  EXPECT_EQ(ToString(DateTime()), "01/01/0001 00:00:00");

  // The separator decides the order: 3/4/2029 and 3-4-2029 are March 4 with the month first, and
  // 04.03.2029 is the same day with the day first. If that order gives no possible month, the
  // other is used, as for 12.31.2029. Both separators must be equal, the year needs four digits
  // here, and a time needs at least its minutes.
  struct {
    std::string_view text;
    std::optional<DateTime> expected;
  } cases[] = {
      {"03/04/2029 05:06:07", time},
      {"2029/03/04 05:06:07", time},
      {"2029-3-4T5:6:7", time},
      {" 3-4-2029  05:06 ", DateTime(2029, 3, 4, 5, 6)},
      {"3/4/2029", day},
      {"01/01/0001 00:00:00", DateTime()},
      {"31/12/2029 23:59:59", DateTime(2029, 12, 31, 23, 59, 59)},  // there is no month 31, so the day comes first
      {"04.03.2029 05:06:07", time},
      {"2029.03.04", day},
      {"12.31.2029", DateTime(2029, 12, 31)},
      {"", {}},
      {"2029", {}},
      {"3/4/29", {}},
      {"3/4-2029", {}},
      {"2029/2/30", {}},
      {"32/12/2029", {}},
      {"3/4/2029 25:00", {}},
      {"3/4/2029 5", {}},
      {"3/4/2029 5:", {}},
      {"3/4/2029 5:06:", {}},
      {"3/4/2029 5:06 later", {}},
      {"3/4/2029T", {}},
      {"+3/4/2029", {}},
      {"99999999999999999999/1/1", {}},
  };
  for (const auto& [text, expected] : cases) {
    const std::optional<DateTime> read = ParseDateTime(text);
    EXPECT_TRUE(read == expected) << text << " was read as " << (read ? ToString(*read) : "no date");
  }
}

}  // namespace
}  // namespace play
