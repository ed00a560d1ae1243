#pragma once

#include <cstddef>
#include <functional>
#include <vector>

#include "game/run/swipe_dir.h"
#include "tests/support/path_finder.h"

namespace play {

/// Plays a run: looks ahead and swipes like a careful player, and collects coins and pickups on the way.
class AutoPlayer {
 public:
  void Play();  // call it before each frame
  std::function<bool(int city)> takesPortalTo = [](int) { return true; };
  PathFinder::StepValue stepValue;
  int swipeCount = 0;
  SwipeDir lastSwipe = SwipeDir::None;

 private:
  void Plan();
  PathFinder::State CurrentState() const;
  void Swipe(SwipeDir move);
  void NoteRoll();
  std::vector<PathFinder::Move> plan_;  // the planned moves, the last one first
  bool jumpsHigh_ = false;              // this and `speed_`: as the plan assumes
  float speed_ = 0;
  std::size_t care_ = 0;              // how carefully the plan was made: an index into `cares`
  float planEnd_ = 0, nextPlan_ = 0;  // where the plan ends, and where to make the next one
  float lastZ_ = 0, lastHeight_ = 0;  // of the runner, in the frame before
  int lane_ = 1;                      // the lane that the runner is in or changes to
  double swipedAt_ = -1e9;            // the game time of the last swipe
  int rolls_ = 0;                     // in this run, so far
  double minRollEnd_ = -1e9;          // the game time at which the roll ends, at the earliest …
  double maxRollEnd_ = -1e9;          // … and at the latest
};

}  // namespace play
