/*
 * Adds up the movements of a drag until they are long enough to have a direction, then raises the
 * event and ignores the rest of that drag. DragStarted arms it again.
 */
#include "game/ui/widgets/ui_drag.h"

#include <glm/geometric.hpp>

#include "engine/core/fields.h"

namespace play {

DEFINE(UIDrag)

void UIDrag::DragStarted() {
  mayReport_ = true;
  movement_ = glm::vec2(0);
}

void UIDrag::Dragged(glm::vec2 pixels) {
  if (!mayReport_) return;
  // `pixels` is the movement since the last call, so slow drags count too.
  movement_ += pixels;
  const SwipeDir direction = AnalysisDirction(movement_);
  if (direction == SwipeDir::None) return;
  mayReport_ = false;
  onHandleDir(direction);
}

SwipeDir UIDrag::AnalysisDirction(glm::vec2 movement) const {
  if (glm::length(movement) < sensitivity) return SwipeDir::None;
  const std::pair<SwipeDir, float> directions[] = {{SwipeDir::Up, movement.y},
                                                   {SwipeDir::Right, movement.x},
                                                   {SwipeDir::Down, -movement.y},
                                                   {SwipeDir::Left, -movement.x}};
  // A movement of (30, -35) is about 46 long and gives Down, since 35 is the largest of the four
  // values.
  std::pair longest(SwipeDir::None, 0.0f);
  for (const auto& direction : directions)
    if (direction.second > longest.second) longest = direction;
  return longest.first;
}

}  // namespace play
