/*
 * Asks a function for the time left in each frame, rewrites the label when the whole second
 * changes, and runs `ended` once when nothing is left.
 */
#include "game/ui/kit/countdown.h"

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/widgets/text/label.h"
#include "game/data/language_key.h"

namespace play {

DEFINE(Countdown)

void Countdown::RunUntil(DateTime utc) {
  Run([utc] { return utc - clock.utc(); });
}

void Countdown::Run(std::function<Duration()> remaining) {
  remaining_ = std::move(remaining);
  // Forgets the last countdown's second, so that a new one starting at the same second still
  // updates the label.
  shownSeconds_ = -1;
  Show(remaining_());
}

void Countdown::LateStep() {
  if (!remaining_) return;
  const Duration remaining = remaining_();
  Show(remaining);
  if (remaining > Duration()) return;
  // Cleared before `ended` runs, so that an action can start the next countdown without losing it
  // here.
  remaining_ = nullptr;
  ended();
}

void Countdown::Show(Duration remaining) {
  const std::int64_t seconds = WholeSeconds(remaining);
  if (seconds == shownSeconds_) return;
  shownSeconds_ = seconds;
  if (const std::string text = TimeText(remaining, form); text != label->text) label->SetText(text);
}

}  // namespace play
