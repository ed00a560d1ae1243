#pragma once

#include <cstdint>
#include <glm/vec2.hpp>
#include <vector>

#include "engine/core/component.h"
#include "game/run/swipe_dir.h"

namespace play {

class Game;

/// When a moving finger counts as a swipe.
struct SwipeInfo {
  RECORD(SwipeInfo, distanceMin, doubleTapDuration)
  float distanceMin = 0.1f;        // in the world, two units before the camera
  float doubleTapDuration = 0.3f;  // seconds from the first touch to the end of the second
};

/// Turns touches into swipes and double taps for the movement state. The finger that came down last steers, so the hand
/// that holds the phone may rest on the glass. Each touch is one swipe at most.
class RunInput {
 public:
  void Read(Game& game);  // once a frame
  void ForgetTaps() { taps_ = releasedTaps_ = 0; }

  /// The direction in which a finger has gone far enough.
  static SwipeDir AnalyzeSwipe(glm::vec2 start, glm::vec2 end, float distanceMin);

 private:
  bool HasSteered(int touch) const;
  void EndTap(Game& game);

  int finger_ = 0;                   // the number of the touch that steers
  glm::vec2 start_{};                // from where its way counts
  std::vector<int> steered_;         // the numbers of touches that have been a swipe and may still be on the glass
  int taps_ = 0, releasedTaps_ = 0;  // of a double tap
  float timeLeft_ = 0;               // for it
  std::int64_t lastRead_ = 0;        // frame
};

}  // namespace play
