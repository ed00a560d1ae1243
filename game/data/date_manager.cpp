/*
 * Converts Unix seconds to DateTime and back, numbers the weeks and measures the time left until
 * days and weeks end. The functions store nothing; week numbers and week ends both rest on
 * DaysIntoWeek. The rank countdown moves a server time forward by the real time since it arrived,
 * while the last two functions ask the device's clock.
 */
#include "game/data/date_manager.h"

#include "engine/core/clock.h"
#include "engine/core/numbers.h"
#include "engine/core/text.h"
#include "game/data/language_key.h"
#include "game/data/strings.h"

namespace play {

namespace {

// weekDay() is 0 on Sunday. For weeks from Monday, the shift makes Monday 0 and Sunday (0 + 6) % 7
// = 6.
int DaysIntoWeek(DateTime date, bool fromSunday) { return fromSunday ? date.weekDay() : (date.weekDay() + 6) % 7; }
int SecondsUntil(DateTime end) { return Truncate((end - clock.utc()).totalSeconds()); }

}  // namespace

DateTime DateManager::TranslateServeTimeStampToDateTime(std::int64_t timeStamp) {
  return DateTime::FromUnixSeconds(timeStamp);
}
int DateManager::TranslateDateTimeToTimeStamp(DateTime time) { return ClampToInt(time.unixSeconds()); }

std::optional<DateTime> DateManager::ParseTimeStamp(std::string_view text) {
  const std::optional<std::int64_t> seconds = ParseLong(text);
  if (!seconds || *seconds < DateTime().unixSeconds() || *seconds >= DateTime(9999, 1, 1).unixSeconds()) return {};
  return DateTime::FromUnixSeconds(*seconds);
}

double DateManager::CalcDeltaTime(DateTime now) { return (now.nextMidnight() - now).totalSeconds(); }

std::string DateManager::CalcWeekRankString(DateTime now) {
  const DateTime lastDay(now.year(), 12, 31);
  // The last week belongs to the next year if its Sunday does. 31 December 2025 is a Wednesday
  // (3): on Monday the 29th, 2 days are left, and 2 < 3 gives 202601; on Sunday the 28th, 3 < 3 is
  // false.
  const bool weekEndsNextYear = (lastDay - now.midnight()).days() < lastDay.weekDay();
  if (weekEndsNextYear) return Format("{0}01", now.year() + 1);
  return Format("{0}{1:D2}", now.year(), CalcWeekOfYear(now, false));
}

int DateManager::CalcWeekOfYear(DateTime date, bool fremdness) {
  // Adding 6 rounds up to whole weeks. 1 January 2026 is a Thursday, 3 days into its week: the 4th
  // gives (4 + 3 + 6) / 7 = 1, the 5th gives 2.
  return (date.dayOfYear() + DaysIntoWeek(DateTime(date.year(), 1, 1), fremdness) + 6) / 7;
}

Duration DateManager::CalcRemainTimeToWeekend(DateTime date, bool fremdness) {
  // When a week has just begun, this is seven full days, not zero.
  return date.midnight() + Duration::Days(7 - DaysIntoWeek(date, fremdness)) - date;
}
Duration DateManager::CalcRemainTimeToWeekend(std::int64_t ticks, double time) {
  return CalcRemainTimeToWeekend(DateTime::FromUnixSeconds(ticks) + Duration::Seconds(clock.realTime - time), false);
}

std::string DateManager::TopRunRemainTimeToString(std::int64_t ticks, double time) {
  const Duration remaining = CalcRemainTimeToWeekend(ticks, time);
  // Days are counted as hours: on a Friday at 20:55:55, 2 days and 3 hours are left, shown as 51.
  return Format("{0}:{1:D2}:{2:D2} {3}", remaining.days() * 24 + remaining.hours(), remaining.minutes(),
                remaining.seconds(), Strings::Get(LanguageKey::UI_SCREEN_RANK_LEFT));
}

int DateManager::TheDayAfterTomorrow() { return SecondsUntil(clock.utc().midnight() + Duration::Days(2)); }

int DateManager::NextSaturday() {
  const DateTime now = clock.utc();
  const int days = now.weekDay() == 6 && now.hour() >= 12 ? 7 : 6 - now.weekDay();
  return SecondsUntil(now.midnight() + Duration::Days(days) + Duration::Hours(12.5));
}

}  // namespace play
