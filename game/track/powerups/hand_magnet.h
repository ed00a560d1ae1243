#pragma once

#include "engine/core/component.h"
#include "engine/core/variable.h"

namespace play {

class Character;
class Collider;

/// The magnet that the runner holds: its trigger, its prop and the pose of his arm. It is on while the power-up or a
/// board holds it. In a mine car the car carries the prop.
class HandMagnet : public Component {
 public:
  COMPONENT(HandMagnet, pullSpeed)
  float pullSpeed = 200;  // units a second, at the speed with which a run begins

  static HandMagnet& Instance();
  VariableBool held;
  void Show();  // as `held` says; again after something else has changed the figure

  void CoinTriggerHit(Collider& other);

  void Started() override;
  void LateStep() override;

 private:
  void OnHeld(bool) { Show(); }
  Ref<Character> runner_;
  bool shownInCar_ = false;
};

}  // namespace play
