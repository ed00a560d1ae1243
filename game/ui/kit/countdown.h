#pragma once

#include <functional>

#include "engine/core/calls.h"
#include "engine/core/component.h"
#include "game/data/time_text.h"

namespace play {

class Label;

/// Shows the time left until an end: kit/Countdown, or beside any Label.
class Countdown : public Component {
 public:
  COMPONENT(Countdown, ended, form, label)
  Calls ended;  // once for each run, in the first frame that it is shown with no time left; may start the next run
  TimeForm form = TimeForm::Units;
  Ref<Label> label;

  void RunUntil(DateTime utc);
  /// On any other clock (local, the server's, the game's). `left` is asked in every frame.
  void Run(std::function<Span()> left);

  void LateStep() override;

 private:
  void Show(Span left);

  std::function<Span()> left_;  // empty while it doesn't run
  std::int64_t shownSeconds_ = -1;
};

}  // namespace play
