#pragma once

#include <functional>

#include "engine/core/component.h"
#include "engine/core/enumeration.h"

namespace play {

ENUMERATION(EventButtonState, Normal = 0, GetReward, Time, Finish, No_online, FinishGetALL)

/// A button below the result of a run that leads to an event and shows what the run has brought for it. The battle
/// pass, the crazy run and the team work derive from it; until there is one, no layout has any.
class EventButton : public Component {
 public:
  COMPONENT(EventButton)
  EventButtonState btstate = EventButtonState::No_online;
  virtual void FreshGameoverUIBefore(std::function<void()> then) {
    then();
  }                                       // from how it was before the run to how it is now
  virtual void FreshGameoverUIAfter() {}  // as it is now, at once
};

}  // namespace play
