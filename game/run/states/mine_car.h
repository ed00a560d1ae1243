#pragma once

#include "engine/core/event.h"
#include "game/profile/preference.h"
#include "game/run/states/ground_state.h"

namespace play {

/// The ride in a mine car. A ride can last longer than this state: it continues after a jump from broken rails, a
/// portal or a revive. Only EndMineCar ends it.
class MineCar : public GroundState {
 public:
  COMPONENT(MineCar, mineMaxSpeed, toMaxSpeedTime)
  float mineMaxSpeed = 300;  // the speed on a descent
  float toMaxSpeedTime = 2;  // how many seconds of descent it takes to reach that speed

  static MineCar* Instance();
  static constexpr int MineCityOrder = 3;
  /// How many runs have begun. The first few have no mine.
  static constexpr Preference NewPlayCanEnterMineAmount{"NewPlayCanEnterMineAmount"};

  Routine Begin() override;
  void HandleSwipe(SwipeDir swipeDir) override;
  void HandleCriticalHit(bool isShake) override;
  void StartDownstair(float stairLength, float slopeOfTunnel) override;
  void EndMineCar(bool isInGameExit);             // `isInGameExit`: the run continues on foot
  void LeaveCarBehind() { Start(StandStill()); }  // when the runner leaps out

  bool isActive = false;     // a ride is in progress
  static bool HasRunner();   // `isActive`; false if there is no MineCar
  bool IntoNewCar = false;   // the runner is climbing into another car, and can't be steered
  float intoCarAllTime = 0;  // the length of the clip in which the runner gets in, in seconds

  Event<> OnMineCarStart, OnMineCarStop, OnMineCarSpeedUp;

  void Created() override;

 private:
  void Leave() override;
  void GetIn();
  void SlideCarIn(float seconds);
  void UpdateCamera();
  void OnLanding(Object& runner);
  Routine RollBack();
  Routine StandStill();
  bool HasObstacleInside() const;

  bool canSteer_ = false;  // false until the car of a new ride is below the runner
  float speedBeforeDescent_ = 0;
};

}  // namespace play
