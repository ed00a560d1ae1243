#pragma once

#include "game/profile/remembered.h"

namespace play {

/// What begins anew each day. The first visit of the main menu on that day finds it out.
struct NewDay {
  static void Begin();     // by the player's day: counters and reports
  static void BeginUtc();  // by the calendar's: offers and what can be tried out; once the introduction is over

  static constexpr Remembered HadShowActivityPopup{"HadShowActivityPopup"};  // set once an activity has been shown
  static constexpr Remembered ShowActivityDailyPopup{"ShowActivityDailyPopup", 1};  // 1: due today, 2: shown
  static constexpr Remembered NotEnoughKey{"NotEnoughKey"};
};

}  // namespace play
