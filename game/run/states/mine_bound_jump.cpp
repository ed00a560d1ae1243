/*
 * Starts the jump out of the mine car, with the speed and end that the launch pad has set, and
 * leaves the flight itself to LaunchJump::Fly.
 */
#include "game/run/states/mine_bound_jump.h"

#include "engine/core/fields.h"
#include "engine/core/the_one.h"
#include "game/run/states/mine_car.h"

namespace play {

DEFINE(MineBoundJump)

MineBoundJump* MineBoundJump::Instance() { return TheOne<MineBoundJump>(); }

void MineBoundJump::SetBoundJumpData(float jumpHeight, float jumpDistance, float totalDistance,
                                     const glm::vec3& position, bool /*isOutCtl*/, float curSpeed, Object* endPos) {
  LaunchJump::SetBoundJumpData(jumpHeight, jumpDistance, totalDistance, position);
  speed_ = curSpeed;
  end_ = endPos;
}

Routine MineBoundJump::Begin() {
  MineCar::Instance()->IntoNewCar = false;
  MineCar::Instance()->LeaveCarBehind();
  // Without an end object, Fly works out the end from totalDistance.
  return Fly({speed_, end_ ? std::optional(end_->position().z) : std::nullopt, &OnMineBoundStart, &OnMineBoundStop});
}

}  // namespace play
