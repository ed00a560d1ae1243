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
  SwipeDir Choose() const;
  float decided_ = -1e9f;                          // where it last looked
  double rolledAt_ = -1e9;
};

}  // namespace play
