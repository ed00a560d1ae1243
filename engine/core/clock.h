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
  Span zone;                     // local time is ahead of UTC by this much
  void SetUtc(DateTime device);  // moves the wall clock only

  /// A device whose battery was empty says 1970, or the day on which it was made, until a network tells it the time.
  /// While it says less than this, `utc` goes on from where it was.
  DateTime earliest;
  DateTime deviceUtc() const;                    // what it says itself
  void GoOnFrom(DateTime utc, DateTime device);  // the two as they were in an earlier life of the program

  void Advance(double realSeconds);  // begins a frame

 private:
  DateTime deviceAtStart_ = DateTime::FromUnixSeconds(0);
  double realAtStart_ = 0;
  Span behind_;  // the device is, by this much
};

inline Clock clock;

}  // namespace play
