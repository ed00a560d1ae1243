#pragma once

#include "engine/core/component.h"
#include "engine/draw/particles.h"
#include "engine/motion/key_curve.h"
#include "engine/widgets/sprite.h"

namespace play {

/// The base of the HUD's counters to which things fly from the position where the runner took them: season/Flight. Step
/// moves them, and not a routine, because a pause would end the routine.
class CounterFlight : public Component {
 public:
  COMPONENT(CounterFlight, fly, followPs, animationCurve, duration)
  Ref<Sprite> fly;  // shown only in flight
  Ref<Particles> followPs;
  KeyCurve animationCurve;  // how far the thing has come sideways, over the flight's time; both from 0 to 1
  float duration = 0.5f;    // seconds that a flight takes

  void Step() override;

 protected:
  void FlyTo(Object& icon);          // from CollectUpgradeManager::flyStart
  void FinishEarly();                // hides the thing in flight, which then arrives at the next Step
  void Cancel() { progress_ = -1; }  // ends the flight without OnArrived
  virtual void OnArrived() {}

 private:
  void Move();

  Ref<Object> end_;
  float progress_ = -1;  // the progress of the flight, 0 to 1; below 0, nothing is flying
};

}  // namespace play
