#pragma once

#include <cstdint>
#include <utility>

#include "engine/core/clock.h"
#include "engine/core/numbers.h"

namespace play {

/// Decides when a request is tried again. Waits are counted in sixtieths of a second. After each wait the interval
/// doubles, until it exceeds `maxInterval`; from then on it is `maxInterval`.
class BackOff {
 public:
  static constexpr int maxInterval = 60000;
  explicit BackOff(int firstInterval) : first_(firstInterval), interval_(firstInterval) {}

  /// Call it every frame. Returns true when the wait is over, and begins the next wait.
  bool Step() {
    waited_ += 60 * clock.realFrameTime;
    if (waited_ < interval_ + 0.5) return false;
    waited_ = 0;
    interval_ = interval_ < maxInterval ? interval_ * 2 : maxInterval;
    return true;
  }

  /// Call it every frame. Returns true if it is worth trying again before the wait is over: once when the device has a
  /// network again, and once when another request was answered after this one wasn't.
  bool NetworkIsBack();
  void SetAnswered(bool answered) { unanswered_ = !answered; }

  void RestartWait() { waited_ = 0; }
  void ResetInterval() { interval_ = first_; }
  void TripleInterval() { interval_ = ClampToInt(std::int64_t{interval_} * 3); }
  int interval() const { return interval_; }

 private:
  int first_, interval_;
  double waited_ = 0;
  bool hasNetwork_ = true;
  bool unanswered_ = false;
};

}  // namespace play
