#pragma once

#include "engine/core/component.h"

namespace play {

/// The player's own row in a scrolling list. While the row's place in the list is out of view, the row sticks to the
/// nearer edge. Its object is a child of the ScrollView, and its Panel is drawn above the other rows.
class PinnedRow : public Component {
 public:
  COMPONENT(PinnedRow)
  float place = 0;  // where the row's centre belongs: its local y in the list

  void LateStep() override;  // runs after the ScrollView has moved, because that is on the parent
};

}  // namespace play
