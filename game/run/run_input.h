#pragma once

#include <cstdint>
#include <glm/vec2.hpp>
#include <optional>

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

/// Turns the first finger on the screen into swipes and double taps for the movement state.
class RunInput {
 public:
  void Read(Game& game);  // once a frame
  void ForgetTaps() { taps_ = releasedTaps_ = 0; }

  /// The direction in which a finger has gone far enough.
  static SwipeDir AnalyzeSwipe(glm::vec2 start, glm::vec2 end, float distanceMin);

 private:
  void EndTap(Game& game);

  int finger_ = 0;                   // the number of the first touch on the screen
  std::optional<glm::vec2> start_;   // where it began to count, if it may still become a swipe
  int taps_ = 0, releasedTaps_ = 0;  // of a double tap
  float timeLeft_ = 0;               // for it
  std::int64_t lastRead_ = 0;        // frame
};

}  // namespace play
