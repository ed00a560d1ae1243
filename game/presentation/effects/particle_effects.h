#pragma once

#include "engine/core/component.h"

namespace play {

class Particles;

/// Keeps an effect with its target: at once in height and depth, softly to the side. It is off until its owner wants
/// it.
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

/// All particles on and below its object as one.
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

/// Lets particles leave as fast as the run is.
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
