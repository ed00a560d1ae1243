#pragma once

#include "engine/core/component.h"
#include "engine/core/variable.h"

namespace play {

class Character;
class Collider;

/// The magnet in the runner's hand: the trigger that finds coins, the model, and the pose of the arm. It is on while
/// the power-up or a board needs it. In a mine car, the model is on the car.
class HandMagnet : public Component {
 public:
  COMPONENT(HandMagnet, pullSpeed)
  float pullSpeed = 200;  // units a second at the start of a run; it grows with the run's speed

  static HandMagnet& Instance();
  VariableBool held;    // true while the power-up or a board holds it
  void UpdateFigure();  // needed after other code has changed the figure

  void CoinTriggerHit(Collider& other);

  void Started() override;
  void LateStep() override;

 private:
  void OnHeld(bool) { UpdateFigure(); }
  Ref<Character> runner_;
  bool shownInCar_ = false;
};

}  // namespace play
