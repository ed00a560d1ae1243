#pragma once

#include <vector>

#include "engine/core/component.h"

namespace play {

/// Shows how many collectibles of the week's two kinds the player has, and the goal for each. Each `kind` has the
/// children "icon", "bar" and "count".
class WeeklyGoals : public Component {
 public:
  COMPONENT(WeeklyGoals, kind)
  std::vector<Ref<Object>> kind;

  /// Shows the theme to which this id belongs. `inFlight`: a collectible with this id is still flying to the panel, and
  /// isn't counted yet.
  void Show(int id, bool inFlight = false);
  Object& IconOf(int id) const;
};

}  // namespace play
