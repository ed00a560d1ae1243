#pragma once

#include <cstdint>
#include <utility>

#include "engine/core/clock.h"
#include "engine/core/numbers.h"

namespace play {

/// Counts sixtieths of a second to the next try of a request. Each wait is its interval plus one, and the interval
/// doubles until it has passed `longest`, where it stays.
class BackOff {
 public:
  static constexpr int longest = 60000;
  explicit BackOff(int firstInterval) : first_(firstInterval), interval_(firstInterval) {}

  /// Counts this frame. True when the wait is over; the next one has begun then.
  bool Step() {
    waited_ += 60 * clock.realFrameTime;
    if (waited_ < interval_ + 0.5) return false;
    waited_ = 0;
    interval_ = interval_ < longest ? interval_ * 2 : longest;
    return true;
  }

  /// Asked in each frame: whether a try is worth it before the wait is over. That is so once when the device has a
  /// network again, and when another request was answered after this one wasn't.
  bool NetworkIsBack();
  void TakeReply(bool came) { unanswered_ = !came; }

  void RestartWait() { waited_ = 0; }
  void ResetInterval() { interval_ = first_; }
  void TripleInterval() { interval_ = Saturated(std::int64_t{interval_} * 3); }
  int interval() const { return interval_; }

 private:
  int first_, interval_;
  double waited_ = 0;
  bool hasNetwork_ = true;
  bool unanswered_ = false;
};

}  // namespace play
