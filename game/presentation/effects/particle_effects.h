#pragma once

#include "engine/core/component.h"

namespace play {

class Particles;

/// Keeps an effect at its target. It follows movements to the side smoothly, and all others at once. The object is
/// inactive until Show(true).
class ParticleFollow : public Component {
 public:
  COMPONENT(ParticleFollow, Target, TweenTime)
  OptionalRef<Object> Target;
  float TweenTime = 0.05f;  // seconds

  void Show(bool visible);
  void Created() override;
  void Enabled() override;
  void LateStep() override;

 private:
  float speed_ = 0;
};

/// Plays and stops all particles on this object and below it together.
class PaticlesHelper : public Component {
 public:
  COMPONENT(PaticlesHelper)
  ACTIONS(PaticlesHelper, Play, Stop)
  void Play();
  void Stop();
  bool IsPlaying() const { return isPlaying_; }

 private:
  bool isPlaying_ = false;
};

/// Sets the speed of the particles on its object from the speed of the run.
class SetParticleZVelo : public Component {
 public:
  COMPONENT(SetParticleZVelo, _speedMultiplier)
  float _speedMultiplier = 1;
  void Created() override;
  void Step() override;

 private:
  Ref<Particles> particles_;
};

/// A ripple on water.
class LianYiPs : public Component {
 public:
  COMPONENT(LianYiPs)
  void Show(float x, float y, float z);
};

}  // namespace play
