#pragma once

#include <functional>

#include "engine/core/component.h"
#include "game/season/events/event_button_state.h"

namespace play {

/// A button below the result of a run. It leads to an event, and shows what the run has brought for it. The buttons of
/// the season's pass, Rush hour and Teamwork derive from this class.
class EventButton : public Component {
 public:
  COMPONENT(EventButton)
  virtual EventButtonState state() const { return EventButtonState::No_online; }
  /// Animates the progress from before the run to now, then calls `then`.
  virtual void FreshGameoverUIBefore(std::function<void()> then) { then(); }
  /// Shows the current progress at once. An animation that is running ends, and its `then` is called.
  virtual void FreshGameoverUIAfter() {}
  virtual bool isFilling() const { return false; }  // the animation is running
};

}  // namespace play
