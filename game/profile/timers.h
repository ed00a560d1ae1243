#pragma once

#include <string>
#include <string_view>

#include "engine/core/date_time.h"

namespace play {

/// Returns the latest value that a stored UTC time can have. For the end of a wait, that is now plus the whole length
/// of the wait; for the time when something was last done, it is now. A later time was stored while the device's clock
/// was ahead, and is replaced by the latest possible one. So no wait takes longer than its own length, and none is
/// skipped. This is checked whenever the time is read, since the clock may be corrected at any moment.
using MaxTime = DateTime (*)();
struct MaxTimes {
  static DateTime Now();
  static DateTime NextMidnight();
};

// Both timers store their time in the preferences: as Unix seconds, with "_New" added to the key. The key without
// "_New" is that of an older format. Only the constructor reads the preference.

/// A stored time, such as that of the next reset. Until it is first set, it is long past: in 1901.
class DateTimeS {
 public:
  DateTimeS(std::string key, MaxTime maxTime, DateTime defaultValue = {});  // the default replaces an unreadable time

  DateTime NextFreeDTime() const;       // the stored time
  std::string NextFreeTimeStr() const;  // as the preferences have it
  void SetFreeTime(DateTime dateTime);  // stores another time

 private:
  std::string key_;
  MaxTime maxTime_;
  mutable DateTime moment_;  // corrected when it is read
};

/// A cool-down of `interval` seconds. With `immediatly`, a cool-down that has never been stored begins at once;
/// otherwise the first use is free.
class TimeCoolDown {
 public:
  TimeCoolDown(std::string key, int interval, bool immediatly);

  bool IsCoolingDownOver() const;
  void SetFreeTime();  // starts it
  void ForceCoolingDownOver();

  DateTime NextFreeDTime() const;       // the end of the cool-down, for Countdown::RunUntil
  std::string NextFreeTimeStr() const;  // as the preferences have it

  // The time left, in the player's language; zero once it is over.
  std::string GetCoolingDownTime1() const;  // the two largest units: 1d 3h
  std::string GetCoolingDownTime2() const;  // 5m 9s, without the hours and days
  std::string GetCoolingDownTime3() const;  // 3h 5m 9s, without the days

 private:
  void SetEnd(DateTime end) const;
  Duration Remaining() const;

  std::string key_;
  int interval_;
  mutable DateTime end_;  // corrected when it is read
};

}  // namespace play
