#pragma once

#include <cstddef>
#include <functional>
#include <vector>

#include "game/run/swipe_dir.h"
#include "tests/support/way_finder.h"

namespace play {

/// Plays a run by itself: it looks ahead and swipes as a careful player would, and takes what comes.
class AutoPlayer {
 public:
  void Play();  // before each frame
  std::function<bool(int city)> takesPortalTo = [](int) { return true; };
  WayFinder::Fancy fancy;
  int moves = 0;
  SwipeDir last = SwipeDir::None;

 private:
  void Plan();
  WayFinder::Place Here() const;
  void Swipe(SwipeDir move);
  void NoteRoll();
  std::vector<WayFinder::Move> plan_;  // the last one first
  bool jumpsHigh_ = false;             // and what he could do then
  float speed_ = 0;
  std::size_t care_ = 0;                        // with which it was made
  float planEnds_ = 0, looks_ = 0;              // where he looks again
  float latest_ = 0, height_ = 0;               // where he was
  int lane_ = 1;                                // where he wants to be
  double swipedAt_ = -1e9;                      // seconds of the run
  int rolls_ = 0;                               // in this run, so far
  double surelyRolls_ = -1e9, mayRoll_ = -1e9;  // until then
};

}  // namespace play
