/*
 * Speeds up by gravity until the crate reaches the ground, then asks once for its removal.
 */
#include "dev/yard/yard_crate.h"

#include "engine/core/clock.h"
#include "engine/core/fields.h"

namespace play {

DEFINE(YardCrate)

void YardCrate::Step() {
  if (lies_) return;
  speed_ += gravity * clock.frameTime;
  glm::vec3 place = object().position();
  // A long frame could carry it through the ground; max puts it exactly there, which the test
  // below relies on.
  place.y = std::max(place.y - speed_ * clock.frameTime, ground);
  object().SetPosition(place);
  if (place.y > ground) return;
  lies_ = true;
  Destroy(&object(), secondsOnGround);
}

}  // namespace play
