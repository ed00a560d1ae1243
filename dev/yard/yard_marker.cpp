/*
 * Keeps the lane as a number and slides there from wherever the marker is, so a swipe during a
 * slide turns it without a jump.
 */
#include "dev/yard/yard_marker.h"

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/maths.h"

namespace play {

DEFINE(YardMarker)

void YardMarker::Move(int lanes) {
  lane_ = std::clamp(lane_ + lanes, -1, 1);
  StopRoutines();
  Start(Slide(static_cast<float>(lane_) * laneWidth));
}

Routine YardMarker::Slide(float to) {
  const glm::vec3 from = object().localPosition();
  for (float passed = 0; passed < seconds; passed += clock.frameTime) {
    object().SetLocalPosition({Lerp(from.x, to, passed / seconds), from.y, from.z});
    co_await NextFrame();
  }
  // The last step of the loop stops short of the target, so the exact place is set here.
  object().SetLocalPosition({to, from.y, from.z});
}

}  // namespace play
