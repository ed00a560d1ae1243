#pragma once

#include <array>

namespace play {

/// What a weekday brings. ActivityHelper tells the player; each effect lies with what it changes.
enum class DayActivity {
  TrialRunner,    // one character's score multiplier is higher
  SuperChests,    // the run's chests are golden ones
  TrialBoard,     // a board that the player doesn't own yet, also to be found on the track
  WeeklyPickups,  // WeeklyPickup lies on the track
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
