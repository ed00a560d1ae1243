#include "game/run/states/mine_car.h"

#include "engine/core/fields.h"
#include "engine/core/the_one.h"

namespace play {

DEFINE(MineCar)

MineCar* MineCar::Instance() { return TheOne<MineCar>(); }
bool MineCar::HasRunner() {
  const MineCar* car = Instance();
  return car && car->isActive;
}

}  // namespace play
