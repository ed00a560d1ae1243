#pragma once

#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace play {

/// A length of time, in steps of 100 ns. Throws std::overflow_error if a result doesn't fit.
class Duration {
 public:
  std::int64_t ticks = 0;

  static constexpr std::int64_t ticksPerSecond = 10'000'000;
  static Duration Days(double days);
  static Duration Hours(double hours);
  static Duration Minutes(double minutes);
  static Duration Seconds(double seconds);

  // The parts that a countdown shows: 26 hours are 1 day and 2 hours. For a negative duration, all parts are negative.
  int days() const;
  int hours() const;
  int minutes() const;
  int seconds() const;
  /// The whole duration in seconds, with the fraction.
  double totalSeconds() const;

  Duration operator+(Duration other) const;
  Duration operator-(Duration other) const;
  Duration operator-() const;
  auto operator<=>(const Duration&) const = default;
};

/// A date and a time of day, from 0001-01-01 to the end of 9999, in steps of 100 ns. The class doesn't know whether it
/// is UTC or local time. Its functions throw std::out_of_range for a date that doesn't exist or is outside these years.
class DateTime {
 public:
  DateTime() = default;  // 0001-01-01, which stands for "never"
  DateTime(int year, int month, int day, int hour = 0, int minute = 0, int second = 0);
  static DateTime FromTicks(std::int64_t ticks);
  static DateTime FromUnixSeconds(std::int64_t seconds);

  int year() const;
  int month() const;
  int day() const;
  int hour() const;
  int minute() const;
  int second() const;
  int weekDay() const;        // Sunday is 0
  int dayOfYear() const;      // from 1
  DateTime midnight() const;  // the beginning of this day
  DateTime nextMidnight() const { return midnight() + Duration::Days(1); }
  std::int64_t ticks() const { return ticks_; }
  std::int64_t unixSeconds() const;  // rounded toward zero

  DateTime operator+(Duration duration) const;
  DateTime operator-(Duration duration) const;
  Duration operator-(DateTime other) const;
  DateTime& operator+=(Duration duration) { return *this = *this + duration; }
  DateTime& operator-=(Duration duration) { return *this = *this - duration; }
  auto operator<=>(const DateTime&) const = default;

 private:
  std::int64_t ticks_ = 0;
};

/// 12/31/2029 23:59:59
std::string ToString(DateTime time);
/// 2029/12/31 23:59:59, as written in tables
std::string TableText(DateTime time);
/// Reads both formats. The date may have "-" or "." instead of "/", and a "T" instead of the blank after it. The
/// seconds, or the whole time, may be missing. If the year comes last, the month comes first, except in a date with
/// dots, where the day comes first. If the date makes no sense in that order, month and day are swapped.
std::optional<DateTime> ParseDateTime(std::string_view text);

}  // namespace play
