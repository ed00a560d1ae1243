#pragma once

#include "game/track/pickups/i_pickup.h"

namespace play {

class PickupRotate;

/// A chest on the track (run/Chest). The player picks it up in the run, and opens it afterwards.
class ChestPickup : public IPickup {
 public:
  COMPONENT(ChestPickup, gameMeshRenderer, superMeshRenderer, pickupRotate)
  Ref<Renderer> gameMeshRenderer, superMeshRenderer;  // only one of them is shown: the normal or the golden chest
  Ref<PickupRotate> pickupRotate;

  void OnActivate() override;
  void NotifyPickup(PickupParticles* particles) override;

 private:
  int index_ = 0;  // the chest's index on the track, and its bit in GameStats::chestPickups
};

/// A chest that is only counted. It has no prizes.
class PickupSuperChest : public IPickup {
 public:
  COMPONENT(PickupSuperChest)
  void NotifyPickup(PickupParticles* particles) override;
};

}  // namespace play
