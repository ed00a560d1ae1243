/*
 * Implements two timers that hold a time in memory and mirror it in the preferences. The
 * constructors load the time or choose a first one. After that, the getters work on the member,
 * and NextFreeDTime pulls it back if it is later than the clock allows. Because of this
 * correction, even a const getter may write to the preferences.
 */
#include "game/profile/timers.h"

#include <algorithm>

#include "engine/core/clock.h"
#include "engine/core/text.h"
#include "game/data/date_manager.h"
#include "game/data/language_key.h"
#include "game/data/strings.h"
#include "game/data/time_text.h"
#include "game/profile/preference.h"

namespace play {

namespace {

constexpr Preference stored{"{0}_New", ""}, legacy{"{0}", ""};

// Writes the new key before deleting the old one, so at no point are both missing, which the
// constructors would take for a timer that was never stored.
void Store(const std::string& key, DateTime moment) {
  stored.For(key).Set(ToString(DateManager::TranslateDateTimeToTimeStamp(moment)));
  legacy.For(key).Delete();
}

std::optional<DateTime> Load(const std::string& key) { return DateManager::ParseTimeStamp(stored.For(key)()); }
bool IsMissing(const std::string& key) { return !stored.For(key).IsSet() && !legacy.For(key).IsSet(); }

}  // namespace

DateTime MaxTimes::Now() { return clock.utc(); }
DateTime MaxTimes::NextMidnight() { return clock.utc().nextMidnight(); }

// ---- DateTimeS

DateTimeS::DateTimeS(std::string key, MaxTime maxTime, DateTime defaultValue)
    : key_(std::move(key)), maxTime_(maxTime) {
  // A new timer is stored and then loaded again below, so it starts with the same value that it
  // would have after a restart.
  if (IsMissing(key_)) Store(key_, DateTime());
  // The new key wins if both are set. The old one holds a date as text instead of a time stamp,
  // and stays in place until the next Store.
  const std::optional<DateTime> time = stored.For(key_).IsSet() ? Load(key_) : ParseDateTime(legacy.For(key_)());
  if (!time) Store(key_, defaultValue);
  moment_ = time ? *time : *Load(key_);
}

DateTime DateTimeS::NextFreeDTime() const {
  // The limit is computed anew for each read because it moves with the clock. With MaxTimes::Now,
  // a stored 12:00 that is read at 10:00 becomes 10:00.
  if (const DateTime latest = maxTime_(); moment_ > latest) {
    moment_ = latest;
    Store(key_, latest);
  }
  return moment_;
}

std::string DateTimeS::NextFreeTimeStr() const { return stored.For(key_).Or(legacy.For(key_)()); }

void DateTimeS::SetFreeTime(DateTime dateTime) {
  moment_ = dateTime;
  Store(key_, dateTime);
}

// ---- TimeCoolDown

TimeCoolDown::TimeCoolDown(std::string key, int interval, bool immediatly) : key_(std::move(key)), interval_(interval) {
  if (!IsMissing(key_)) {
    // An end that can't be read counts as over, and the stored value is replaced.
    if (const std::optional<DateTime> end = Load(key_)) end_ = *end;
    else ForceCoolingDownOver();
  } else if (immediatly) {
    SetFreeTime();
  } else {
    Store(key_, clock.utc());
    // IsCoolingDownOver needs a clock strictly past the end, so an end equal to the current time
    // would not count yet.
    end_ = clock.utc() - Duration{1};  // over in this very frame
  }
}

DateTime TimeCoolDown::NextFreeDTime() const {
  // With an interval of 60, an end of 12:10:00 that is read at 12:00:00 becomes 12:01:00.
  if (const DateTime latest = clock.utc() + Duration::Seconds(interval_); end_ > latest) SetEnd(latest);
  return end_;
}

bool TimeCoolDown::IsCoolingDownOver() const { return clock.utc() > NextFreeDTime(); }
void TimeCoolDown::SetFreeTime() { SetEnd(clock.utc() + Duration::Seconds(interval_)); }
void TimeCoolDown::ForceCoolingDownOver() { SetEnd(clock.utc() - Duration::Seconds(1)); }
std::string TimeCoolDown::NextFreeTimeStr() const { return stored.For(key_)(); }

void TimeCoolDown::SetEnd(DateTime end) const {
  end_ = end;
  Store(key_, end);
}

// Once the end has passed, the difference is negative, and the texts would show it without this
// lower limit.
Duration TimeCoolDown::Remaining() const { return std::max(NextFreeDTime() - clock.utc(), Duration()); }

std::string TimeCoolDown::GetCoolingDownTime1() const { return TimeText(Remaining()); }

std::string TimeCoolDown::GetCoolingDownTime2() const {
  return Format("{0}{1} {2}{3}", Remaining().minutes(), Strings::Get(LanguageKey::UI_POPUP_TRY_HOVERBOARD_TIME_M),
                Remaining().seconds(), Strings::Get(LanguageKey::UI_POPUP_TRY_HOVERBOARD_TIME_S));
}

// Suits waits of less than a day: 26 hours would start with 2h.
std::string TimeCoolDown::GetCoolingDownTime3() const {
  return Format("{0}{1} {2}", Remaining().hours(), Strings::Get(LanguageKey::UI_POPUP_TRY_HOVERBOARD_TIME_H),
                GetCoolingDownTime2());
}

}  // namespace play
