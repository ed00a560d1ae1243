#include "game/run/states/mine_bound_jump.h"

#include "engine/core/fields.h"
#include "engine/core/the_one.h"
#include "game/presentation/models/character_model.h"
#include "game/run/game.h"
#include "game/run/runner/character.h"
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
  Start(LeaveCarBehind());
  return Fly({speed_, end_ ? std::optional(end_->position().z) : std::nullopt, &OnMineBoundStart, &OnMineBoundStop});
}

/// The car stays on the ramp until the camera has passed it.
Routine MineBoundJump::LeaveCarBehind() {
  constexpr float outOfSight = 60;
  const Ref<Object> car = character_->characterModel->mineCar;
  const glm::vec3 ramp = car->position();
  do {
    car->SetPosition(ramp);
    co_await NextFrame();
  } while (isActive && character_->z - ramp.z < outOfSight);
  if (game_->characterState() != MineCar::Instance()) car->SetActive(false);
}

}  // namespace play
