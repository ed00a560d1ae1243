#pragma once

#include "game/track/laying/randomizer.h"

namespace play {

/// A place on the track where one of these pickups may appear. Not every place has all of them.
class SpawnUpgrade : public Randomizer {
 public:
  COMPONENT(SpawnUpgrade, dailyWord, doubleScoreMultiplier, flypackPickup, superShoes, magnetBooster, gem, helmet)
  OptionalRef<Object> dailyWord, doubleScoreMultiplier, flypackPickup, superShoes, magnetBooster, gem, helmet;

  void PerformRandomizer(std::vector<Object*>& objectsToVisit) override;
};

}  // namespace play
