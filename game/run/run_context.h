#pragma once

#include <vector>

#include "engine/core/global.h"
#include "game/data/character_type.h"
#include "game/data/helm_type.h"
#include "game/data/weekday.h"

namespace play {

/// What the profile, the tables and the missions need to know about the run. Most of it comes from Game and GameStats.
struct RunContext {
  int dayOfWeek = 0;                          // in UTC, from 0 for Sunday; a run keeps the day on which it began
  std::vector<CharacterType> characterTypes;  // the trial runners; PlayerInfo has the index of the current one
  std::vector<HelmType> helmetTypes;          // the trial boards, likewise
  bool isPopRating = false;                   // the player has been asked for a rating since the program started

  // The bonuses that add to the score multiplier during this run
  bool scoreBooster5Activated = false;
  int scoreBoosterActivated = 0;  // the bonus of the active board
  int scoreMultiple = 0;          // the bonus of the runner

  int score = 0;
  double sameLaneTimeStamp = 0;  // game time up to which staying in this lane has been reported …
  int sameLaneScoreStamp = 0;    // … and the score at that time

  /// Whether this activity takes place on `dayOfWeek`.
  bool DayBrings(DayActivity activity) const {
    return activityOfWeekday[static_cast<std::size_t>(dayOfWeek)] == activity;
  }
};

inline Global<RunContext> runContext;

}  // namespace play
