#pragma once

#include "engine/core/component.h"

namespace play {

/// A component that moves things in the animation phase of each frame. The components run in the order of their
/// creation.
class AnimationComponent : public Component {
 public:
  COMPONENT(AnimationComponent, realTime)
  bool realTime = false;  // keeps running while the game is paused

  void Enabled() override;
  void Disabled() override;

 protected:
  virtual void Animate(float seconds) = 0;  // game time, or real time if `realTime` is set
  friend class AnimationPhase;
};

}  // namespace play
