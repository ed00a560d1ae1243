#pragma once

#include <string>

#include "game/track/laying/randomizer.h"
#include "game/track/pickups/i_pickup.h"

namespace play {

/// A spot for a token of the run's collection, on a piece of track or along a flight. It stays empty if the run has no
/// collection.
class CollectUpgrade : public Randomizer {
 public:
  COMPONENT(CollectUpgrade, Bracelet, Headset, Lollipop)
  Ref<Object> Bracelet, Headset, Lollipop;

  void PerformRandomizer(std::vector<Object*>& objectsToVisit) override;
};

/// A token of a collection.
class CollectPickup : public IPickup {
 public:
  COMPONENT(CollectPickup, title)
  std::string title;  // the collection's code

  void NotifyPickup(PickupParticles* particles) override;
};

}  // namespace play
