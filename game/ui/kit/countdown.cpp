#include "game/ui/kit/countdown.h"

#include <algorithm>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/widgets/text/label.h"
#include "game/data/strings.h"

namespace play {

DEFINE(Countdown)

namespace {

std::int64_t WholeSeconds(Span span) { return std::max<std::int64_t>(span.ticks, 0) / Span::ticksPerSecond; }

std::string InUnits(Span left) {
  using enum LanguageKey;
  const auto two = [](int large, LanguageKey largeUnit, int small, LanguageKey smallUnit) {
    return Format("{0}{1} {2}{3}", large, Strings::Get(largeUnit), small, Strings::Get(smallUnit));
  };
  if (left.days() > 0)
    return two(left.days(), UI_POPUP_TRY_HOVERBOARD_TIME_D, left.hours(), UI_POPUP_TRY_HOVERBOARD_TIME_H);
  if (left.hours() > 0)
    return two(left.hours(), UI_POPUP_TRY_HOVERBOARD_TIME_H, left.minutes(), UI_POPUP_TRY_HOVERBOARD_TIME_M);
  return two(left.minutes(), UI_POPUP_TRY_HOVERBOARD_TIME_M, left.seconds(), UI_POPUP_TRY_HOVERBOARD_TIME_S);
}

}  // namespace

std::string TimeText(Span left, TimeForm form) {
  const std::int64_t seconds = WholeSeconds(left);
  switch (form) {
    case TimeForm::Units: return InUnits(std::max(left, Span()));
    case TimeForm::Hours: return Format("{0:D2}:{1:D2}:{2:D2}", seconds / 3600, seconds / 60 % 60, seconds % 60);
    case TimeForm::Minutes: return Format("{0:D2}:{1:D2}", seconds / 60, seconds % 60);
    case TimeForm::Seconds: break;
  }
  return Text(seconds);
}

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
  if (WholeSeconds(left) == shownSeconds_) return;
  shownSeconds_ = WholeSeconds(left);
  if (const std::string text = TimeText(left, form); text != label->text) label->SetText(text);
}

}  // namespace play
