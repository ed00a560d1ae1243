#pragma once

#include "game/data/prop_type.h"
#include "game/track/laying/randomizer.h"

namespace play {

/// A place on the track where one of several pickups may be.
class SpawnUpgrade : public Randomizer {
 public:
  COMPONENT(SpawnUpgrade, dailyWord, doubleScoreMultiplier, flypackPickup, superShoes, magnetBooster, gem, helmet)
  OptionalRef<Object> dailyWord, doubleScoreMultiplier, flypackPickup, superShoes, magnetBooster, gem, helmet;

  Object* Pickup(PropType type) const;  // null when this place has none
  void PerformRandomizer(std::vector<Object*>& objectsToVisit) override;
};

}  // namespace play
