#pragma once

#include "game/track/pickups/i_pickup.h"

namespace play {

class PickupRotate;

/// The chest on a chest piece of the track: run/Chest. It is opened after the run.
class ChestPickup : public IPickup {
 public:
  COMPONENT(ChestPickup, gameMeshRenderer, superMeshRenderer, pickupRotate)
  Ref<Renderer> gameMeshRenderer, superMeshRenderer;  // one of them is its body; its glow is the curtain of light
  Ref<PickupRotate> pickupRotate;

  void OnActivate() override;
  void NotifyPickup(PickupParticles* particles) override;

 private:
  int number_ = 0;  // among the run's chests; its bit in GameStats::chestPickups
};

/// Is counted and brings nothing.
class PickupSuperChest : public IPickup {
 public:
  COMPONENT(PickupSuperChest)
  void NotifyPickup(PickupParticles* particles) override;
};

}  // namespace play
