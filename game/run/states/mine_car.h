#pragma once

#include "engine/core/event.h"
#include "game/profile/remembered.h"
#include "game/run/states/character_state.h"

namespace play {

/// Rides a mine car. Until that is built, nothing starts it.
class MineCar : public CharacterState {
 public:
  COMPONENT(MineCar)
  static MineCar* Instance();

  static constexpr int MineCityOrder = 3;
  bool isActive = false;    // a ride is on
  static bool HasRunner();  // the same; false where no scene has a car
  bool IntoNewCar = false;  // he climbs into another car
  bool inStair = false;
  float intoCarAllTime = 0;  // seconds
  void EndMineCar(bool /*isInGameExit*/) { isActive = false; }

  // As those of Running
  void StartTunnel(float /*tunnelLength*/) {}
  void StartUpstair(float /*stairLength*/, float /*slopeOfTunnel*/) {}
  void StartDownstair(float /*stairLength*/, float /*slopeOfTunnel*/) {}
  void EndUpstair() {}
  void EndDownstair() {}

  Event<> OnMineCarStart, OnMineCarStop, OnMineCarSpeedUp;

  /// How many runs were begun; the first ones have no mine.
  static constexpr Remembered NewPlayCanEnterMineAmount{"NewPlayCanEnterMineAmount"};
};

}  // namespace play
