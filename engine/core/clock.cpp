#include "engine/core/clock.h"

#include <algorithm>

namespace play {

DateTime Clock::utc() const { return utcAtStart_ + Span::Seconds(realTime - realAtStart_); }

void Clock::SetUtc(DateTime utc) {
  utcAtStart_ = utc;
  realAtStart_ = realTime;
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
