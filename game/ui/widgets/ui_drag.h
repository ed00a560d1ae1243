#pragma once

#include <glm/vec2.hpp>

#include "engine/core/component.h"
#include "engine/core/event.h"
#include "game/run/swipe_dir.h"

namespace play {

/// Turns a drag over its object's TouchArea into one swipe.
class UIDrag : public Component {
 public:
  COMPONENT(UIDrag, sensitivity)
  float sensitivity = 40;  // the shortest swipe, in pixels

  Event<SwipeDir> onHandleDir;  // at most once for each drag
  /// y points up. Of two directions that are equally near, the earlier of Up, Right, Down, Left.
  SwipeDir AnalysisDirction(glm::vec2 movement) const;

  void DragStarted() override;
  void Dragged(glm::vec2 pixels) override;
  void DragEnded() override { mayReport_ = false; }

 private:
  glm::vec2 movement_{0};
  bool mayReport_ = false;
};

}  // namespace play
