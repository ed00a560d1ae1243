/*
 * Turns a pickup to an angle computed afresh from the game time and z_, so pickups that were
 * activated at different times still form one wave. While active, a pickup is registered with
 * CoinPool.
 */
#include "game/track/pickups/pickup_rotate.h"

#include <algorithm>
#include <cmath>
#include <glm/trigonometric.hpp>

#include "engine/content/assets.h"
#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/maths.h"
#include "engine/core/object.h"
#include "engine/draw/mesh_renderer.h"
#include "game/track/coins/coin_pool.h"

namespace play {

DEFINE(PickupRotate)

void PickupRotate::Created() {
  BaseO::Created();
  const Asset<Material> solid = Load<Material>("materials/solid");
  // Replaces only the slots that hold the solid material.
  for (MeshRenderer* part : GetAllBelow<MeshRenderer>(true))
    std::ranges::replace(part->materials, solid, Load<Material>("materials/pickup"));
}

void PickupRotate::OnActivate() {
  z_ = object().position().z;
  if (CoinPool* pool = CoinPool::Instance()) pool->AddActiveRotatePickups(*this);
}

void PickupRotate::OnDeactivate() {
  if (CoinPool* pool = CoinPool::Instance()) pool->RemoveActiveRotatePickups(*this);
}

void PickupRotate::PhasedRotate() {
  if (!target) return;
  const auto degrees = static_cast<float>(std::fmod(clock.gameTime * speed + z_ * rotatePhase, 360));
  // At speed 180, time 2.5, z_ 100 and phase 0.9, degrees is 540 - 360 = 180. With sway 30, 90
  // degrees gives 30 and 270 gives -30.
  target->SetLocalRotation(Euler({0, sway > 0 ? sway * std::sin(glm::radians(degrees)) : degrees, 0}));
}

}  // namespace play
