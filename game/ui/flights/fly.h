#pragma once

#include "engine/core/component.h"
#include "engine/draw/particles.h"

namespace play {

/// A burst of particles that slows down and is then pulled into a target, even while the game is paused (template
/// kit/Fly).
class Fly : public Component {
 public:
  COMPONENT(Fly, start, fly, end, count, target, maxVelocityFrame, slowVelocityFrame, minVelocityFrame, velocityRate,
            duration, whenPlayEnd)
  OptionalRef<Particles> start;  // plays as the flight begins
  Ref<Particles> fly;
  OptionalRef<Particles> end;  // plays at the target
  int count = 16;
  OptionalRef<Object> target;  // set by the layout, or by code before the flight
  // Before the pull there are three phases: free flight, braking and rest. They are counted in frames of 1/60 s.
  int maxVelocityFrame = 4;
  float slowVelocityFrame = 12, minVelocityFrame = 2;
  float velocityRate = 0.8f;  // how hard it brakes
  float duration = 0.8f;      // seconds of the pull
  float whenPlayEnd = 0.45f;  // `end` plays at this progress of the pull, from 0 to 1

  /// Start or await this routine. While it runs, you can begin one more flight.
  Routine Begain();
  void Clear();  // call it after you have stopped a flight's routine

  void Disabled() override { Clear(); }

 private:
  Particles& TakeFreeEffect();
  bool flyIsTaken_ = false;
  Ref<Particles> secondFly_;  // a copy of `fly`, for a flight that begins while `fly` is taken
};

}  // namespace play
