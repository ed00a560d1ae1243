#pragma once

#include "engine/core/component.h"
#include "engine/draw/particles.h"
#include "engine/motion/key_curve.h"
#include "engine/widgets/sprite.h"

namespace play {

/// The base of the HUD's counters to which a thing flies from where it was taken: season/Flight. It goes by game time
/// in Step and not in a routine, so that it carries on after a pause.
class CounterFlight : public Component {
 public:
  COMPONENT(CounterFlight, fly, followPs, animationCurve, duration)
  Ref<Sprite> fly;  // shown only in flight
  Ref<Particles> followPs;
  KeyCurve animationCurve;  // the share of the way sideways, over the flight
  float duration = 0.5f;    // seconds of a flight

  void Step() override;

 protected:
  void FlyTo(Object& icon);        // from CollectUpgradeManager::flyStart
  void CutShort();                 // what is in flight vanishes, and arrives at the next step
  void Forget() { factor_ = -1; }  // it never arrives
  virtual void Arrive() {}

 private:
  void Move();

  Ref<Object> end_;
  float factor_ = -1;  // of the flight, 0..1; below 0 there is none
};

}  // namespace play
