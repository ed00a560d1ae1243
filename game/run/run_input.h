#pragma once

#include <cstdint>
#include <glm/vec2.hpp>
#include <vector>

#include "engine/core/component.h"
#include "game/run/swipe_dir.h"

namespace play {

class Game;

/// How far a finger has to move for a swipe, and how quick a double tap has to be.
struct SwipeInfo {
  RECORD(SwipeInfo, distanceMin, doubleTapDuration)
  float distanceMin = 0.1f;        // in units of the world, two units in front of the camera
  float doubleTapDuration = 0.3f;  // seconds from the first touch until the second one is released
};

/// Turns touches into swipes and double taps for the movement state. The finger that touched the glass last steers, so
/// the hand that holds the phone may rest on the glass. Each touch makes at most one swipe.
class RunInput {
 public:
  void Read(Game& game);  // once a frame
  void ResetTaps() { taps_ = releasedTaps_ = 0; }

  /// The direction of a swipe; None if the finger hasn't moved far enough.
  static SwipeDir AnalyzeSwipe(glm::vec2 start, glm::vec2 end, float distanceMin);

 private:
  bool HasSwiped(int touch) const;
  void EndTap(Game& game);

  int finger_ = 0;                   // the number of the touch that steers
  glm::vec2 start_{};                // where its swipe began
  std::vector<int> swipedTouches_;   // the numbers of the touches that have already made a swipe
  int taps_ = 0, releasedTaps_ = 0;  // the touches of a double tap so far
  float timeLeft_ = 0;               // seconds left for the double tap
  std::int64_t lastRead_ = 0;        // the frame of the last Read
};

}  // namespace play
