#pragma once

#include "game/run/swipedir.h"

namespace play {

/// Plays a run by itself: it looks ahead and swipes as a careful player would.
class AutoPlayer {
 public:
  void Play();                                     // before each frame
  int moves = 0;
  SwipeDir last = SwipeDir::None;

 private:
  void Plan();
  void Swipe(SwipeDir move);
  float latest_ = 0, next_ = 0;                    // where it was, and where it swipes or looks again
  SwipeDir planned_ = SwipeDir::None;              // what it does there
  double swipedAt_ = -1e9;                         // seconds of the run
  double surelyRolls_ = -1e9, mayRoll_ = -1e9;     // until then
};

}  // namespace play
