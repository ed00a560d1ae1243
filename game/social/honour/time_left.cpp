/*
 * Turns the seconds left at the list's arrival into a countdown, and tells when it has run out.
 */
#include "game/social/honour/time_left.h"

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/numbers.h"
#include "engine/core/text.h"
#include "engine/widgets/text/label.h"
#include "game/data/language_key.h"
#include "game/data/strings.h"
#include "game/social/honour/hornor_score.h"

namespace play {

DEFINE(TimeLeft)

namespace {

// With 7200 seconds left at time 100, time 400 gives 6900.
std::int64_t SecondsLeft() {
  return std::int64_t{*HornorScore::left_seconds} + *HornorScore::timestartime - Truncate(clock.realTime);
}

}  // namespace

void TimeLeft::Refresh() {
  frontLbl->SetText(Strings::Get(LanguageKey::UI_SCREEN_RANK_TIME));
  timeLbl->SetText(GetRemainTime());
  const int season = HornorScore::current_season();
  if (season_lab) season_lab->SetText(season == 0 ? "-" : Format(Strings::Get(LanguageKey::RANK_SEASON), season));
}

std::string TimeLeft::GetRemainTime() {
  if (*HornorScore::left_seconds <= 0) return "--";
  if (SecondsLeft() <= 0) return "-";
  // The last minutes still count as one hour. 93600 seconds are 26 hours, shown as 1 day and 2
  // hours.
  const std::int64_t hours = std::max<std::int64_t>(SecondsLeft() / 3600, 1);
  return Format(Strings::Get(LanguageKey::RANK_TIME_LAB), hours / 24, hours % 24);
}

// While `left_seconds` is 0, nothing counts as run out.
bool TimeLeft::NeedPullData() { return *HornorScore::left_seconds != 0 && SecondsLeft() <= 0; }

}  // namespace play
