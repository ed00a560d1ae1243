#pragma once

#include <functional>

#include "engine/core/component.h"
#include "engine/core/enumeration.h"

namespace play {

ENUMERATION(EventButtonState, Normal = 0, GetReward, Time, Finish, No_online, FinishGetALL)

/// A button below the result of a run that leads to an event and shows what the run has brought for it. Those of the
/// season's pass, the crazy run and the team work derive from it.
class EventButton : public Component {
 public:
  COMPONENT(EventButton)
  virtual EventButtonState state() const { return EventButtonState::No_online; }
  /// Moves from how it was before the run to how it is now, then calls `then`.
  virtual void FreshGameoverUIBefore(std::function<void()> then) { then(); }
  /// As it is now, at once. A move that is under way ends, and its `then` is called.
  virtual void FreshGameoverUIAfter() {}
};

}  // namespace play
