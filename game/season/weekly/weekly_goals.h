#pragma once

#include <vector>

#include "engine/core/component.h"

namespace play {

/// The week's two kinds, and how far the player is with each. Each `kind` has an "icon", a "bar" and its "count".
class WeeklyGoals : public Component {
 public:
  COMPONENT(WeeklyGoals, kind)
  std::vector<Ref<Object>> kind;

  /// The theme that has this id. While one of that id is still in flight, it isn't counted.
  void Show(int id, bool inFlight = false);
  Object& IconOf(int id) const;
};

}  // namespace play
