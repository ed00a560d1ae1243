/*
 * Looks up the single MineCar, and tells whether a ride is in progress.
 */
#include "game/run/states/minecar.h"

#include "engine/core/fields.h"
#include "game/run/theone.h"

namespace play {

DEFINE(MineCar)

MineCar* MineCar::Instance() { return TheOne<MineCar>(); }
bool MineCar::HasRunner() {
  const MineCar* car = Instance();
  // Before a MineCar exists, the null check makes this false.
  return car && car->isActive;
}

}  // namespace play
