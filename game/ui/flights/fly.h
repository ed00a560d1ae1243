#pragma once

#include "engine/core/component.h"
#include "engine/draw/particles.h"

namespace play {

/// A burst of particles that brakes and is then pulled into a target, also in a pause: kit/Fly.
class Fly : public Component {
 public:
  COMPONENT(Fly, start, fly, end, count, target, maxVelocityFrame, slowVelocityFrame, minVelocityFrame, velocityRate,
            duration, whenPlayEnd)
  OptionalRef<Particles> start;  // plays as the flight begins
  Ref<Particles> fly;
  OptionalRef<Particles> end;  // plays at the target
  int count = 16;
  OptionalRef<Object> target;  // set by the layout, or by code before the flight
  int maxVelocityFrame = 4;    // frames of free flight, of braking and of rest
  float slowVelocityFrame = 12, minVelocityFrame = 2;
  float velocityRate = 0.8f;  // how hard it brakes
  float duration = 0.8f;      // seconds of the pull
  float whenPlayEnd = 0.45f;  // share of the pull

  /// Start or await it. One more flight may begin while it is under way.
  Routine Begain();
  void Clear();  // after its routines were stopped from outside

  void Disabled() override { Clear(); }

 private:
  Particles& FreeEffect();
  bool isPlaying_ = false;
  Ref<Particles> fly2_;
};

}  // namespace play
