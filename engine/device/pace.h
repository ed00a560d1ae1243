#pragma once

#include "engine/core/date_time.h"
#include "engine/core/global.h"

namespace play {

/// How fast frames follow each other when a person plays.
class Pace {
 public:
  int framesPerSecond = 60;
  double speed = 1;  // times real time, by more frames and not by longer ones; 0: as fast as it goes
  /// Waits until the next frame is due and returns how long that frame is.
  double Wait();

 private:
  double last_ = 0;  // on the machine's clock
  double due_ = 0;
};

inline Global<Pace> pace;

// The machine's wall clock and zone
DateTime SystemUtc();
Span SystemZone();
/// From now on each frame begins with them, for a person's game: people correct their clocks and travel, and a program
/// can stand still for hours. Call it before `application` is made, which tells of a return as the frame begins.
void FollowSystemClock();

}  // namespace play
