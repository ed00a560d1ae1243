#pragma once

#include <cstdint>

#include "engine/core/date_time.h"

namespace play {

/// Game time, real time and the device's wall clock. All can be set, so that any run can be replayed exactly.
class Clock {
 public:
  double gameTime = 0;  // seconds since the start, scaled by `timeScale`
  double realTime = 0;
  float frameTime = 0;      // game time of this frame; 0 in a pause
  float realFrameTime = 0;  // at most 0.1
  std::int64_t frameCount = 0;
  float timeScale = 1;  // set in many places; the last one wins

  DateTime utc() const;
  DateTime local() const { return utc() + zone; }
  Duration zone;                 // local time is ahead of UTC by this much
  void SetUtc(DateTime device);  // changes only the wall clock

  /// After its battery was empty, a device shows 1970 or the day on which it was made, until a network gives it the
  /// time. While the device's clock is earlier than `earliest`, `utc` continues from where it was.
  DateTime earliest;
  DateTime deviceUtc() const;                        // the device's own clock, right or wrong
  void ContinueFrom(DateTime utc, DateTime device);  // what both clocks showed before a restart

  void Advance(double realSeconds);  // call it at the beginning of each frame

 private:
  // What the last SetUtc() or ContinueFrom() set, and the real time of that call
  DateTime lastSetUtc_ = DateTime::FromUnixSeconds(0);
  double lastSetRealTime_ = 0;
  Duration behind_;  // how far the device's clock is behind `utc`
};

inline Clock clock;

}  // namespace play
