#pragma once

#include "engine/core/component.h"

namespace play {

class Camera;

/// Makes the colliders that its camera sees touchable, such as a model's hand. The nearest collider takes the touch.
class TouchCamera : public Component {
 public:
  COMPONENT(TouchCamera, clickThreshold, dragThreshold)
  float clickThreshold = 30;  // in pixels; a press that moves farther isn't a click
  float dragThreshold = 30;   // in pixels; a press that moves farther is a drag

  Camera& camera() const;  // on its object

  void Enabled() override;
  void Disabled() override;

 private:
  mutable Ref<Camera> camera_;
};

}  // namespace play
