/*
 * Converts between tick counts, calendar dates and text. A date becomes the whole days since
 * firstDay times dayTicks, plus the time of day, and division takes it apart again; std::chrono
 * supplies the calendar rules. MakeDateTime does this for both the constructor, which throws if
 * there is no such date, and ParseDateTime, which returns nothing. DateTime results go through
 * FromTicks, so a tick count outside the calendar can't get into one.
 */
#include "engine/core/date_time.h"

#include <algorithm>
#include <chrono>
#include <cmath>
#include <cstdio>
#include <stdexcept>

#include "engine/core/text.h"

namespace play {

namespace {
constexpr std::int64_t secondTicks = Duration::ticksPerSecond;
constexpr std::int64_t minuteTicks = 60 * secondTicks;
constexpr std::int64_t hourTicks = 60 * minuteTicks;
constexpr std::int64_t dayTicks = 24 * hourTicks;

constexpr std::chrono::sys_days firstDay = std::chrono::year(1) / 1 / 1;
// The first tick that is too late, so a valid count is below it. At about 3.2e18 it is roughly a
// third of what a signed 64-bit integer holds, which leaves room to add or subtract one more
// calendar length.
constexpr std::int64_t calendarEnd =
    (std::chrono::sys_days(std::chrono::year(10000) / 1 / 1) - firstDay).count() * dayTicks;
constexpr std::int64_t unixStart = (std::chrono::sys_days() - firstDay).count() * dayTicks;

[[noreturn]] void ThrowTooLong() { throw std::overflow_error("a duration is too long"); }

Duration FromUnits(double count, std::int64_t unit) {
  const double ticks = std::round(count * static_cast<double>(unit));
  // The check has to come before the cast, because casting a double that doesn't fit into the
  // integer is undefined.
  if (!(std::abs(ticks) < 0x1p63)) ThrowTooLong();  // true for NaN, too
  return {static_cast<std::int64_t>(ticks)};
}

struct TimeOfDay {
  int hour = 0, minute = 0, second = 0;
};

std::optional<DateTime> MakeDateTime(int year, int month, int day, TimeOfDay time) {
  const auto within = [](int number, int lowest, int highest) { return number >= lowest && number <= highest; };
  // Rejects the −1 that Scanner::Number returns for a missing number, so ParseDateTime needn't
  // test the parts of the time itself.
  if (!within(year, 1, 9999) || !within(month, 1, 12) || !within(day, 1, 31)) return {};
  if (!within(time.hour, 0, 23) || !within(time.minute, 0, 59) || !within(time.second, 0, 59)) return {};
  const std::chrono::year_month_day date = std::chrono::year(year) / month / day;
  // Catches days that pass the test up to 31 but that the month doesn't have, such as April 31 or
  // February 29, 2029.
  if (!date.ok()) return {};
  return DateTime::FromTicks((std::chrono::sys_days(date) - firstDay).count() * dayTicks + time.hour * hourTicks +
                             time.minute * minuteTicks + time.second * secondTicks);
}

std::chrono::year_month_day Date(std::int64_t ticks) { return firstDay + std::chrono::days(ticks / dayTicks); }
}  // namespace

Duration Duration::Days(double days) { return FromUnits(days, dayTicks); }
Duration Duration::Hours(double hours) { return FromUnits(hours, hourTicks); }
Duration Duration::Minutes(double minutes) { return FromUnits(minutes, minuteTicks); }
Duration Duration::Seconds(double seconds) { return FromUnits(seconds, secondTicks); }

int Duration::days() const { return static_cast<int>(ticks / dayTicks); }
// The remainder drops whole days first: 26 hours leave 2. C++ gives a remainder the sign of the
// dividend, so −26 hours leave −2.
int Duration::hours() const { return static_cast<int>(ticks % dayTicks / hourTicks); }
int Duration::minutes() const { return static_cast<int>(ticks % hourTicks / minuteTicks); }
int Duration::seconds() const { return static_cast<int>(ticks % minuteTicks / secondTicks); }
double Duration::totalSeconds() const { return static_cast<double>(ticks) / static_cast<double>(secondTicks); }

Duration Duration::operator+(Duration other) const {
  Duration sum;
  if (__builtin_add_overflow(ticks, other.ticks, &sum.ticks)) ThrowTooLong();
  return sum;
}
Duration Duration::operator-(Duration other) const {
  Duration difference;
  if (__builtin_sub_overflow(ticks, other.ticks, &difference.ticks)) ThrowTooLong();
  return difference;
}
// Subtracting from zero goes through the overflow check, as the lowest 64-bit number has no
// positive counterpart.
Duration Duration::operator-() const { return Duration() - *this; }

DateTime::DateTime(int year, int month, int day, int hour, int minute, int second) {
  const std::optional<DateTime> moment = MakeDateTime(year, month, day, {hour, minute, second});
  if (!moment) throw std::out_of_range("there is no such date or time of day");
  *this = *moment;
}
DateTime DateTime::FromTicks(std::int64_t ticks) {
  if (ticks < 0 || ticks >= calendarEnd) throw std::out_of_range("a date lies outside the years 1 to 9999");
  DateTime time;
  time.ticks_ = ticks;
  return time;
}
// Adding a duration that is longer than the calendar always leads outside the calendar. So clamping it to that length
// does no harm, and it keeps the sum from overflowing.
DateTime DateTime::operator+(Duration duration) const {
  return FromTicks(ticks_ + std::clamp(duration.ticks, -calendarEnd, calendarEnd));
}
DateTime DateTime::operator-(Duration duration) const {
  return FromTicks(ticks_ - std::clamp(duration.ticks, -calendarEnd, calendarEnd));
}
// Both counts lie between 0 and calendarEnd, so the difference can't overflow.
Duration DateTime::operator-(DateTime other) const { return {ticks_ - other.ticks_}; }

DateTime DateTime::FromUnixSeconds(std::int64_t seconds) {
  constexpr std::int64_t maxSeconds = calendarEnd / secondTicks;
  // Clamping comes before the multiplication, which could overflow. A clamped value still lies
  // outside the calendar, so FromTicks throws.
  return FromTicks(unixStart + std::clamp(seconds, -maxSeconds, maxSeconds) * secondTicks);
}

int DateTime::year() const { return static_cast<int>(Date(ticks_).year()); }
int DateTime::month() const { return static_cast<int>(static_cast<unsigned>(Date(ticks_).month())); }
int DateTime::day() const { return static_cast<int>(static_cast<unsigned>(Date(ticks_).day())); }
int DateTime::hour() const { return Duration{ticks_}.hours(); }
int DateTime::minute() const { return Duration{ticks_}.minutes(); }
int DateTime::second() const { return Duration{ticks_}.seconds(); }
// Day 6, 0001-01-07, gives 7 % 7 = 0, a Sunday.
int DateTime::weekDay() const { return static_cast<int>((ticks_ / dayTicks + 1) % 7); }  // 0001-01-01 was a Monday
// February 1 is 31 days after January 1, so it gives 32.
int DateTime::dayOfYear() const { return (*this - DateTime(year(), 1, 1)).days() + 1; }
DateTime DateTime::midnight() const { return FromTicks(ticks_ - ticks_ % dayTicks); }
std::int64_t DateTime::unixSeconds() const { return (ticks_ - unixStart) / secondTicks; }

namespace {
std::string FormatNumbers(const char* format, int first, int second, int third, DateTime time) {
  char text[32];
  std::snprintf(text, sizeof text, format, first, second, third, time.hour(), time.minute(), time.second());
  return text;
}

/// Takes a text apart, from its beginning to its end.
struct Scanner {
  // Only a view, so the text has to outlive the scanner.
  std::string_view remaining;

  bool Take(char wanted) {
    if (!remaining.starts_with(wanted)) return false;
    remaining.remove_prefix(1);
    return true;
  }
  /// Takes a number with at most `maxDigits` digits. Returns −1 if there is no number or a longer one.
  int Number(std::size_t maxDigits, std::size_t* digits = nullptr) {
    std::size_t length = 0;
    while (length < remaining.size() && remaining[length] >= '0' && remaining[length] <= '9') ++length;
    // Takes nothing on failure. The limit also keeps the number within an int: callers ask for 4
    // digits at most.
    if (length == 0 || length > maxDigits) return -1;
    const int number = *ParseInt(remaining.substr(0, length));
    remaining.remove_prefix(length);
    if (digits) *digits = length;
    return number;
  }
};
}  // namespace

std::string ToString(DateTime time) {
  return FormatNumbers("%02d/%02d/%04d %02d:%02d:%02d", time.month(), time.day(), time.year(), time);
}
std::string TableText(DateTime time) {
  return FormatNumbers("%04d/%02d/%02d %02d:%02d:%02d", time.year(), time.month(), time.day(), time);
}

std::optional<DateTime> ParseDateTime(std::string_view text) {
  const std::string trimmed = Trim(text);
  Scanner scanner{trimmed};

  std::size_t firstDigits = 0, lastDigits = 0;
  const int first = scanner.Number(4, &firstDigits);
  // The null character isn't among the separators searched below, so a text that ends after its
  // first number is rejected.
  const char separator = scanner.remaining.empty() ? '\0' : scanner.remaining.front();
  if (first < 0 || std::string_view("/-.").find(separator) == std::string_view::npos) return {};
  scanner.Take(separator);
  const int middle = scanner.Number(2);
  // The same separator has to come twice: 12/31-2029 is rejected.
  if (middle < 0 || !scanner.Take(separator)) return {};
  const int last = scanner.Number(4, &lastDigits);
  if (last < 0) return {};

  TimeOfDay time;
  if (!scanner.remaining.empty()) {
    if (!scanner.Take('T')) {
      if (!scanner.Take(' ')) return {};
      while (scanner.Take(' ')) {
      }
    }
    time.hour = scanner.Number(2);
    if (!scanner.Take(':')) return {};
    time.minute = scanner.Number(2);
    if (scanner.Take(':')) time.second = scanner.Number(2);
    if (!scanner.remaining.empty()) return {};
  }

  if (firstDigits == 4 && lastDigits <= 2) return MakeDateTime(first, middle, last, time);
  // A year needs all four digits: 12/31/29 is rejected rather than given a century.
  if (firstDigits > 2 || lastDigits != 4) return {};
  const std::optional<DateTime> monthFirst = MakeDateTime(last, first, middle, time);
  const std::optional<DateTime> dayFirst = MakeDateTime(last, middle, first, time);
  // The second choice counts only if the first isn't a real date: 13/02/2029 has no month 13, so
  // it is February 13, while 02/03/2029 is February 3 and 02.03.2029 is March 2.
  if (separator == '.') return dayFirst ? dayFirst : monthFirst;
  return monthFirst ? monthFirst : dayFirst;
}

}  // namespace play
