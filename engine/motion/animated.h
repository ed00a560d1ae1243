#pragma once

#include "engine/core/component.h"

namespace play {

/// A component that moves things in the frame's animation phase, in order of creation.
class Animated : public Component {
 public:
  COMPONENT(Animated, realTime)
  bool realTime = false;  // runs on while the game is paused

  void Enabled() override;
  void Disabled() override;

 protected:
  virtual void Animate(float seconds) = 0;  // of game or real time
  friend class AnimationPhase;
};

}  // namespace play
