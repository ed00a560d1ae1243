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

void Countdown::Run(std::function<Span()> left) {
  left_ = std::move(left);
  shownSeconds_ = -1;
  Show(left_());
}

void Countdown::LateStep() {
  if (!left_) return;
  const Span left = left_();
  Show(left);
  if (left > Span()) return;
  left_ = nullptr;
  ended();
}

void Countdown::Show(Span left) {
  const std::int64_t seconds = WholeSeconds(left);
  if (seconds == shownSeconds_) return;
  shownSeconds_ = seconds;
  if (const std::string text = TimeText(left, form); text != label->text) label->SetText(text);
}

}  // namespace play
