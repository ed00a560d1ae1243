#pragma once

#include "engine/core/enumeration.h"

namespace play {

/// What the runner has crashed into.
ENUMERATION(CriticalHitType,
  Train = 0, Barrier, MovingTrain, FallIntoWater, Bus, MovingBus, Car, MovingCar, FlowerBed,
  None,
  HitB1Wall)  // a wall across all lanes; after the crash, the runner continues past it

// How and where the runner stumbled.
ENUMERATION(StumbleType, Normal = 0, Bush, Side)
ENUMERATION(StumbleHorizontalHit, Left = 0, LeftCorner, Center, RightCorner, Right)
ENUMERATION(StumbleVerticalHit, Upper = 0, Middle, Lower)

}  // namespace play
