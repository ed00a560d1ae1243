#include "game/track/pickups/pickup_rotate.h"

#include <cmath>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/maths.h"
#include "engine/core/object.h"
#include "game/track/coins/coin_pool.h"

namespace play {

DEFINE(PickupRotate)

void PickupRotate::Created() {
  BaseO::Created();
  SetEnabled(false);
}

void PickupRotate::OnActivate() {
  z_ = object().position().z;
  if (CoinPool* pool = CoinPool::Instance()) pool->AddActiveRotatePickups(*this);
  SetEnabled(true);
}

void PickupRotate::OnDeactivate() {
  if (CoinPool* pool = CoinPool::Instance()) pool->RemoveActiveRotatePickups(*this);
  SetEnabled(false);
}

void PickupRotate::PhasedRotate() {
  if (!target) return;
  const double degrees = clock.gameTime * speed + z_ * rotatePhase;
  target->SetLocalRotation(Euler({0, static_cast<float>(std::fmod(degrees, 360)), 0}));
}

}  // namespace play
