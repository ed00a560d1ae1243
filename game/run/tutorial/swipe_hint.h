#pragma once

#include "engine/core/component.h"

namespace play {

/// An arrow above an obstacle that shows where to swipe. It shrinks before it would come between the runner and the
/// camera, and grows again if the runner is sent back for another try. It is hidden while a Tutorial zone shows its own
/// arrow.
class SwipeHint : public Component {
 public:
  COMPONENT(SwipeHint, arrow)
  Ref<Object> arrow;

  void Step() override;

 private:
  float scale_ = 1;  // 0 while a Tutorial zone shows its arrow
};

}  // namespace play
