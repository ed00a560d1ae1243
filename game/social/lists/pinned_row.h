#pragma once

#include "engine/core/component.h"

namespace play {

/// The player's own row in a scrolling list: it keeps its place while that is in view, and otherwise sticks to the
/// nearer edge. Its object is a child of the ScrollView, with a Panel above that of the other rows.
class PinnedRow : public Component {
 public:
  COMPONENT(PinnedRow)
  float place = 0;  // the local y of its middle in the list

  void LateStep() override;  // after the view's, which is its parent
};

}  // namespace play
