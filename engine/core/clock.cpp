/*
 * Derives the wall clock from the time last set plus the change in realTime since, so it moves on
 * when Advance runs.
 */
#include "engine/core/clock.h"

#include <algorithm>

namespace play {

DateTime Clock::utc() const { return deviceUtc() + behind_; }
DateTime Clock::deviceUtc() const { return lastSetUtc_ + Duration::Seconds(realTime - lastSetRealTime_); }

void Clock::SetUtc(DateTime device) {
  const Duration setBack = deviceUtc() - device;
  if (device >= earliest) behind_ = {};
  else if (setBack > Duration::Seconds(1)) behind_ = behind_ + setBack;
  lastSetUtc_ = device;
  lastSetRealTime_ = realTime;
}

void Clock::ContinueFrom(DateTime utc, DateTime device) {
  // Read before the fields go back to their state before the restart, so that SetUtc sees the jump
  // from the old device time to the present one.
  const DateTime now = deviceUtc();
  lastSetUtc_ = device;
  lastSetRealTime_ = realTime;
  behind_ = utc - device;
  SetUtc(now);
}

void Clock::Advance(double realSeconds) {
  const double counted = std::clamp(realSeconds, 0.0, 0.1);
  const double scaled = counted * std::max(timeScale, 0.0f);
  realTime += std::max(realSeconds, 0.0);
  gameTime += scaled;
  realFrameTime = static_cast<float>(counted);
  frameTime = static_cast<float>(scaled);
  ++frameCount;
}

}  // namespace play
