#pragma once

#include <array>

namespace play {

/// What each weekday brings. ActivityHelper shows it to the player; each effect is in the code that it changes.
enum class DayActivity {
  TrialRunner,    // one character's score multiplier is higher
  SuperChests,    // the chests in a run are golden
  TrialBoard,     // the player can try a board without owning it, and finds boards on the track
  WeeklyPickups,  // the track has WeeklyPickups to collect
};

inline constexpr std::array activityOfWeekday{
    DayActivity::WeeklyPickups,  // Sunday
    DayActivity::TrialRunner,    // Monday
    DayActivity::SuperChests,    // Tuesday
    DayActivity::TrialBoard,     // Wednesday
    DayActivity::TrialRunner,    // Thursday
    DayActivity::SuperChests,    // Friday
    DayActivity::WeeklyPickups,  // Saturday
};

}  // namespace play
