#pragma once

#include <string>
#include <string_view>

#include "engine/core/date_time.h"

namespace play {

/// A stored moment of the device's UTC clock can't lie later than this: for a wait, now and its full length; for the
/// last time that something was done, now. One that does was stored while the clock was wrong, and becomes the latest:
/// so no wait outlasts its own length, and nothing is free either. Whoever reads a moment asks, since the clock can be
/// set right at any time.
using Latest = DateTime (*)();
struct LatestMoment {
  static DateTime Now();
  static DateTime NextMidnight();
};

// Both timers keep their moment as Unix seconds in the preference that has their name with "_New" after it; the bare
// name is the key of an older format. An object reads it once, when it is made.

/// A stored moment, such as the next reset of something. A new one lies long ago, in 1901.
class DateTimeS {
 public:
  DateTimeS(std::string key, Latest latest, DateTime defaultValue = {});  // the default replaces what can't be read

  DateTime NextFreeDTime() const;
  std::string NextFreeTimeStr() const;  // as it is stored
  void SetFreeTime(DateTime dateTime);

 private:
  std::string key_;
  Latest latest_;
  mutable DateTime moment_;  // mended when it is read
};

/// A cool-down of `interval` seconds. With `immediatly` it runs from its first making on; else the first use is free.
class TimeCoolDown {
 public:
  TimeCoolDown(std::string key, int interval, bool immediatly);

  bool IsCoolingDownOver() const;
  void SetFreeTime();  // starts it
  void ForceCoolingDownOver();

  DateTime NextFreeDTime() const;       // for Countdown::RunUntil
  std::string NextFreeTimeStr() const;  // as it is stored

  // The time left, in the player's language; zero once it is over.
  std::string GetCoolingDownTime1() const;  // the two largest units: 1d 3h
  std::string GetCoolingDownTime2() const;  // 5m 9s, without the hours and days
  std::string GetCoolingDownTime3() const;  // 3h 5m 9s, without the days

 private:
  void SetEnd(DateTime end) const;
  Span Left() const;

  std::string key_;
  int interval_;
  mutable DateTime end_;  // mended when it is read
};

}  // namespace play
