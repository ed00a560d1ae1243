#pragma once

#include "engine/core/event.h"
#include "game/profile/remembered.h"
#include "game/run/states/ground_state.h"

namespace play {

/// The ride in a mine car. A ride outlasts this state: after a rail jump, a portal or a revive it goes on, and only
/// EndMineCar ends it.
class MineCar : public GroundState {
 public:
  COMPONENT(MineCar, mineMaxSpeed, toMaxSpeedTime)
  float mineMaxSpeed = 300;  // on a descent
  float toMaxSpeedTime = 2;  // seconds on descents until it is reached

  static MineCar* Instance();
  static constexpr int MineCityOrder = 3;
  /// How many runs were begun; the first ones have no mine.
  static constexpr Remembered NewPlayCanEnterMineAmount{"NewPlayCanEnterMineAmount"};

  Routine Begin() override;
  void HandleSwipe(SwipeDir swipeDir) override;
  void HandleCriticalHit(bool isShake) override;
  void StartDownstair(float stairLength, float slopeOfTunnel) override;
  void EndMineCar(bool isInGameExit);

  bool isActive = false;     // a ride is on
  static bool HasRunner();   // `isActive`, and false where no scene has a car
  bool IntoNewCar = false;   // he climbs into another car and can't be steered
  float intoCarAllTime = 0;  // seconds of the clip in which he gets in

  Event<> OnMineCarStart, OnMineCarStop, OnMineCarSpeedUp;

  void Created() override;

 private:
  void Leave() override;
  void GetIn();
  void SlideCarIn(float seconds);
  void Follow();
  void OnLanding(Object& runner);
  Routine RollBack();
  bool HasObstacleInside() const;

  bool canSteer_ = false;  // the car of a new ride has come under him
  float speedBeforeDescent_ = 0;
};

}  // namespace play
