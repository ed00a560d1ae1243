/*
 * Averages the frame rate over an interval and draws the latest average each frame.
 */
#include "game/reserve/fps.h"

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/device/overlay.h"

namespace play {

DEFINE(FPS)

void FPS::Step() {
  if (clock.frameTime > 0) {  // during a pause, the rate would be infinite
    timeleft_ -= clock.frameTime;
    // Dividing the time scale by the scaled frame time gives the real rate: at half speed, a frame
    // of 0.01 seconds counts as 50.
    accum_ += clock.timeScale / clock.frameTime;
    ++frames_;
  }
  // The check of `frames_` prevents a division by zero.
  if (timeleft_ <= 0 && frames_ > 0) {
    fps_ = accum_ / static_cast<float>(frames_);
    timeleft_ = updateInterval;
    accum_ = 0;
    frames_ = 0;
  }
  const glm::vec4 color = fps_ < 20   ? glm::vec4(1, 0, 0, 1)
                          : fps_ < 30 ? glm::vec4(1, 0.92f, 0.016f, 1)
                                      : glm::vec4(0, 1, 0, 1);
  overlay->DrawText({100, 300}, Format("{0:F2} FPS", fps_), color, 50);
}

}  // namespace play
