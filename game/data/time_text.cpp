#include "game/data/time_text.h"

#include <algorithm>

#include "engine/core/text.h"
#include "game/data/language_key.h"
#include "game/data/strings.h"

namespace play {

namespace {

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

std::int64_t WholeSeconds(Span span) { return std::max<std::int64_t>(span.ticks, 0) / Span::ticksPerSecond; }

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

}  // namespace play
