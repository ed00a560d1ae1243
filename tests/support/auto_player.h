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
  int moves = 0;
  SwipeDir last = SwipeDir::None;

 private:
  void Plan();
  PathFinder::State Here() const;
  void Swipe(SwipeDir move);
  void NoteRoll();
  std::vector<PathFinder::Move> plan_;  // the planned moves, the last one first
  bool jumpsHigh_ = false;              // this and `speed_`: as the plan has assumed
  float speed_ = 0;
  std::size_t care_ = 0;                        // how carefully the plan was made: an index into `cares`
  float planEnds_ = 0, looks_ = 0;              // where the plan ends, and where to look ahead again
  float latest_ = 0, height_ = 0;               // the runner's z and height in the frame before
  int lane_ = 1;                                // the lane to which the runner is going
  double swipedAt_ = -1e9;                      // the game time of the last swipe
  int rolls_ = 0;                               // in this run, so far
  double surelyRolls_ = -1e9, mayRoll_ = -1e9;  // until when the runner surely rolls, and may still roll
};

}  // namespace play
