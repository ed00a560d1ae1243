#pragma once

#include "engine/core/component.h"

namespace play {

/// Shows over an obstacle where to swipe. It makes itself small before it comes between the runner and the camera, and
/// is there again for whoever is sent back to try once more. It also makes way for the arrow of a Tutorial zone.
class SwipeHint : public Component {
 public:
  COMPONENT(SwipeHint, arrow)
  Ref<Object> arrow;

  void Step() override;

 private:
  float grown_ = 1;  // 0 while that arrow is shown
};

}  // namespace play
