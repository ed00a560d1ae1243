#pragma once

#include "engine/core/component.h"

namespace play {

class Camera;

/// Lets the colliders that its camera sees be touched, nearest first: a box of the scene, a model's hand.
class TouchCamera : public Component {
 public:
  COMPONENT(TouchCamera, clickThreshold, dragThreshold)
  float clickThreshold = 30;  // pixels within which a press remains a click
  float dragThreshold = 30;   // and beyond which it is a drag

  Camera& camera() const;  // on its object

  void Enabled() override;
  void Disabled() override;

 private:
  mutable Ref<Camera> camera_;
};

}  // namespace play
