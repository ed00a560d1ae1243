/*
 * Shows one pickup at a time: Created collects them and switches them off, Show moves the spot and
 * activates one, and Hide reverses that.
 */
#include "game/run/states/air_pickups.h"

#include "engine/core/fields.h"
#include "game/track/pickups/i_pickup.h"

namespace play {

DEFINE(AirPickups)

void AirPickups::Created() {
  for (IPickup* pickup : GetAllBelow<IPickup>(true)) {
    pickups_.emplace_back(pickup);
    pickup->object().SetActive(false);
  }
  object().SetActive(false);
}

void AirPickups::Show(IPickup& pickup, const glm::vec3& position) {
  // `shown_` remembers a single pickup, so the previous one must be put away first.
  Hide();
  object().SetPosition(position);
  object().SetActive(true);
  shown_ = pickup;
  pickup.Activate();
  pickup.Get<TrackObject>()->Activate();
}

void AirPickups::Hide() {
  if (!shown_) return;
  shown_->Get<TrackObject>()->Deactivate();
  shown_->Deactivate();
  shown_ = nullptr;
  object().SetActive(false);
}

}  // namespace play
