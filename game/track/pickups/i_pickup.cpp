/*
 * Switches the collider, the visuals and canPickup_ together: activation turns them on,
 * deactivation and collection turn them off. SetVisible changes the visuals alone.
 */
#include "game/track/pickups/i_pickup.h"

#include "engine/core/fields.h"
#include "engine/draw/renderer.h"
#include "engine/physics/collider.h"
#include "game/presentation/effects/glow.h"
#include "game/track/pickups/pickup_particles.h"

namespace play {

DEFINE(IPickup)

void IPickup::SetAvailable(bool available) {
  if (pickupCollider) pickupCollider->SetEnabled(available);
  SetVisible(available);
  canPickup_ = available;
}

void IPickup::OnActivate() { SetAvailable(true); }
void IPickup::OnDeactivate() { SetAvailable(false); }
void IPickup::NotifyPickup(PickupParticles*) { SetAvailable(false); }

void IPickup::SetVisible(bool visible) {
  if (meshRenderer) meshRenderer->SetEnabled(visible);
  if (glow) glow->SetVisible(visible);
}

// The object goes on before OnActivate, and in Deactivate it goes off after OnDeactivate, so both
// run on an active object.
void IPickup::Activate() {
  object().SetActive(true);
  OnActivate();
}
void IPickup::Deactivate() {
  OnDeactivate();
  object().SetActive(false);
}

}  // namespace play
