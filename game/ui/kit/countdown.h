#pragma once

#include <functional>

#include "engine/core/action_list.h"
#include "engine/core/component.h"
#include "game/data/time_text.h"

namespace play {

class Label;

/// Shows the time left (template kit/Countdown). You can also add it to the object of any Label.
class Countdown : public Component {
 public:
  COMPONENT(Countdown, ended, form, label)
  ActionList ended;  // called once per countdown, in the first frame that shows no time left; may start the next one
  TimeFormat form = TimeFormat::Units;
  Ref<Label> label;

  void RunUntil(DateTime utc);
  /// Counts down on any other clock: the local time, the server's or the game's. Calls `remaining` in every frame.
  void Run(std::function<Duration()> remaining);

  void LateStep() override;

 private:
  void Show(Duration remaining);

  std::function<Duration()> remaining_;  // empty while nothing is counted down
  std::int64_t shownSeconds_ = -1;
};

}  // namespace play
