#pragma once

#include <glm/vec2.hpp>

#include "engine/core/component.h"
#include "engine/core/event.h"
#include "game/run/swipe_dir.h"

namespace play {

/// Turns a drag over its object's TouchArea into a single swipe.
class UIDrag : public Component {
 public:
  COMPONENT(UIDrag, sensitivity)
  float sensitivity = 40;  // the shortest swipe, in pixels

  Event<SwipeDir> onHandleDir;  // raised at most once per drag
  /// The main direction of a movement, or None if it is too short. y points up. On a tie, the first of Up, Right, Down
  /// and Left wins.
  SwipeDir AnalysisDirction(glm::vec2 movement) const;

  void DragStarted() override;
  void Dragged(glm::vec2 pixels) override;
  void DragEnded() override { mayReport_ = false; }

 private:
  glm::vec2 movement_{0};
  bool mayReport_ = false;
};

}  // namespace play
