#pragma once

#include <cstdint>

#include "engine/core/date_time.h"

namespace play {

/// Game time, real time and the device's wall clock. Settable, so that any run can be played again exactly.
class Clock {
 public:
  double gameTime = 0;  // seconds since the start, scaled
  double realTime = 0;
  float frameTime = 0;      // game time of this frame; 0 in a pause
  float realFrameTime = 0;  // at most 0.1
  std::int64_t frameCount = 0;
  float timeScale = 1;  // many write it, the last one wins
  static constexpr float fixedStep = 0.02f;

  DateTime utc() const;
  DateTime local() const { return utc() + zone; }
  Span zone;                  // local time is ahead of UTC by this much
  void SetUtc(DateTime utc);  // moves the wall clock only

  void Advance(double realSeconds);  // begins a frame

 private:
  DateTime utcAtStart_ = DateTime::FromUnixSeconds(0);
  double realAtStart_ = 0;
};

inline Clock clock;

}  // namespace play
