#pragma once

#include "engine/core/date_time.h"
#include "engine/core/global.h"

namespace play {

/// Keeps the frame rate.
class FramePacer {
 public:
  int framesPerSecond = 60;
  double speed = 1;  // how much faster than real time: there are more frames, not longer ones; 0: as fast as possible
  /// Waits until the next frame is due, and returns its length in seconds.
  double Wait();

 private:
  double last_ = 0;  // when the last frame began
  double due_ = 0;
};

inline Global<FramePacer> framePacer;

// The system's clock and time zone
DateTime SystemUtc();
Duration SystemZone();
/// From now on, the game's clock is set to the system's clock in each frame, and its time zone whenever the game gets
/// the focus. This is for games that a person plays: people correct their clocks and travel, and a program may be
/// suspended for hours. Call it before `application` is made, so that the time is right when the game learns of the
/// player's return.
void FollowSystemClock();

}  // namespace play
