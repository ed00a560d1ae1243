#pragma once

#include <string>
#include <string_view>

#include "engine/core/date_time.h"

namespace play {

// Both timers go by the device's UTC clock. They keep their moment as Unix seconds in the preference that has their
// name with "_New" after it; the bare name is the key of an older format. An object reads it once, when it is made.

/// A stored moment, such as the next reset of something. A new one lies long ago, in 1901.
class DateTimeS {
 public:
  explicit DateTimeS(std::string key, DateTime defaultValue = {});  // the default replaces what can't be read

  DateTime NextFreeDTime() const { return moment_; }
  std::string NextFreeTimeStr() const;  // as it is stored
  void SetFreeTime(DateTime dateTime);

 private:
  std::string key_;
  DateTime moment_;
};

/// A cool-down of `interval` seconds. With `immediatly` it runs from its first making on; else the first use is free.
class TimeCoolDown {
 public:
  TimeCoolDown(std::string key, int interval, bool immediatly);

  bool IsCoolingDownOver() const;
  void SetFreeTime();  // starts it
  void ForceCoolingDownOver();

  DateTime NextFreeDTime() const { return end_; }  // for Countdown::RunUntil
  std::string NextFreeTimeStr() const;             // as it is stored

  // The time left, in the player's language; zero once it is over.
  std::string GetCoolingDownTime1() const;  // the two largest units: 1d 3h
  std::string GetCoolingDownTime2() const;  // 5m 9s, without the hours and days
  std::string GetCoolingDownTime3() const;  // 3h 5m 9s, without the days

 private:
  void SetEnd(DateTime end);
  Span Left() const;

  std::string key_;
  int interval_;
  DateTime end_;
};

}  // namespace play
