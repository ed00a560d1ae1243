/*
 * Counts advertisements, videos and starts in the preferences and reports an event once its count
 * is high enough. Everything goes through Settrackevent, which either adds one or, with
 * resetvalue, returns the counter to 0. A new local day resets the daily counters, and a restarted
 * Period resets the counter that belongs to it. Once an event has been reported, its mark stays
 * set and its counter no longer changes.
 */
#include "engine/core/clock.h"
#include "engine/core/enum_array.h"
#include "engine/core/text.h"
#include "game/platform/tavro_sdk.h"
#include "game/profile/new_day.h"
#include "game/profile/player_info.h"
#include "game/startup/global_init.h"

namespace play {

namespace {

/// The key of an event's counter in the preferences, and how high the counter must be for a report.
struct Attribute {
  const char* key;
  int target;
};
// The rows are in the order of customattribute. The two level events have target 0 because
// CheckPeriods tests the level itself: the first call raises the count to 1, which is enough.
const EnumArray<customattribute, Attribute> attributes{{"interstitial_shown_2_in_1_day", 2},
                                                       {"interstitial_shown_3_in_1_day", 3},
                                                       {"video_shown_2_in_1_day", 2},
                                                       {"video_shown_3_in_1_day", 3},
                                                       {"app_open_3_in_1_day", 3},
                                                       {"app_open_4_in_1_day", 4},
                                                       {"interstitial_shown_5_in_3_days", 5},
                                                       {"interstitial_shown_8_in_3_days", 8},
                                                       {"level_up_6_in_3_days", 0},
                                                       {"level_up_10_in_5_days", 0}};

const char* KeyOf(customattribute attribute) { return attributes[attribute].key; }

/// A period of some days, which starts again when it is over.
struct Period {
  Preference<std::string> start;  // local time
  int days;

  enum State { Restarted, Within, LastDay };
  // Besides answering, this stores a new start when the period is over, so Restarted comes once
  // and the next call says Within. With 3 days, elapsed days 0 and 1 are Within, 2 is LastDay and
  // 3 restarts.
  State Check() const {
    const DateTime now = clock.local();
    if (start.IsSet()) {
      const std::optional<DateTime> startTime = ParseDateTime(start());
      // The start is replaced, but the answer is still Within, so the counter of the period keeps
      // its value.
      if (!startTime || *startTime > now) start.Set(ToString(now));  // damaged, or stored while the clock was ahead
      const int elapsedDays = startTime ? (now - *startTime).days() : 0;
      if (elapsedDays == days - 1) return LastDay;
      if (elapsedDays < days) return Within;
    }
    start.Set(ToString(now));
    return Restarted;
  }
};
constexpr Period threeDays{Preference("Is_InThreeDay", ""), 3}, fiveDays{Preference("Is_InFiveDay", ""), 5};

void CheckPeriods(GlobalInit& init) {
  using enum customattribute;
  if (threeDays.Check() == Period::Restarted) init.CheckcustomAttribute(interstitial_shown_5_in_3_days, true);
  if (fiveDays.Check() == Period::Restarted) init.CheckcustomAttribute(interstitial_shown_8_in_3_days, true);
  const int level = PlayerInfo::Instance().amountOfLevel();
  // The period is checked again because the call above may have restarted it. Level 6 is the first
  // that passes.
  if (threeDays.Check() == Period::LastDay && level > 5) init.CheckcustomAttribute(level_up_6_in_3_days, false);
  if (fiveDays.Check() == Period::LastDay && level > 9) init.CheckcustomAttribute(level_up_10_in_5_days, false);
}

const Subscription newDay(NewDay::local, [] {
  using enum customattribute;
  GlobalInit* init = GlobalInit::Instance();
  // The day can change while no GlobalInit exists.
  if (!init) return;
  for (const customattribute daily : {checkdaily_showinter2, checkdaily_showinter3, checkdaily_clickvideo2,
                                      checkdailyclickvideo3, checkdailystart3, checkdailystart4})
    init->CheckcustomAttribute(daily, true);
  CheckPeriods(*init);  // the program may keep running past the end of a period
});

}  // namespace

void GlobalInit::CheckAttributes() {
  using enum customattribute;
  // This comes before the starts are counted: a reset for a new day would otherwise wipe out the
  // start that was just added.
  NewDay::CheckLocal();
  CheckPeriods(*this);
  CheckcustomAttribute(checkdailystart3, false);
  CheckcustomAttribute(checkdailystart4, false);
}

void GlobalInit::Checkinter() {
  using enum customattribute;
  // One interstitial counts towards all four events, each with its own counter.
  for (const customattribute shown :
       {checkdaily_showinter2, checkdaily_showinter3, interstitial_shown_5_in_3_days, interstitial_shown_8_in_3_days})
    CheckcustomAttribute(shown, false);
}

void GlobalInit::Checkvideo() {
  CheckcustomAttribute(customattribute::checkdaily_clickvideo2, false);
  CheckcustomAttribute(customattribute::checkdailyclickvideo3, false);
}

void GlobalInit::CheckcustomAttribute(customattribute attribute, bool resetvalue) {
  Settrackevent(attributes[attribute].key, attributes[attribute].target, resetvalue);
}

void GlobalInit::Settrackevent(const std::string& key, int completenum, bool resetvalue) {
  const Preference<int> count(key);
  // A second preference derived from the counter's key. Only its presence matters, not the value
  // stored at the end.
  const auto sent = count.For("c");
  if (sent.IsSet()) return;
  if (resetvalue) return count.Set(0);

  count.Add(1);
  if (count() < completenum) return;
  // The count alone isn't enough here. If the fifth interstitial comes on day 1, nothing is sent;
  // the counter goes on, and the first one shown on the last day triggers the report.
  if (key == KeyOf(customattribute::interstitial_shown_5_in_3_days) && threeDays.Check() != Period::LastDay) return;
  if (key == KeyOf(customattribute::interstitial_shown_8_in_3_days) && fiveDays.Check() != Period::LastDay) return;
  TavroSdk::Instance().TrackEvent(key, "");
  sent.Set(-1);
}

}  // namespace play
