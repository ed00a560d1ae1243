#pragma once

#include "engine/core/component.h"

namespace play {

/// The player's own row in a scrolling list. When the row would scroll out of view, it sticks to the nearer edge. Its
/// object is a child of the ScrollView, and its Panel is drawn above the other rows.
class PinnedRow : public Component {
 public:
  COMPONENT(PinnedRow)
  float unpinnedY = 0;  // the local y of the row's centre when it isn't stuck

  void LateStep() override;  // runs after the ScrollView has moved, because that is on the parent
};

}  // namespace play
