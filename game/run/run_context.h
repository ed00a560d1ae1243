#pragma once

#include <vector>

#include "engine/core/global.h"
#include "game/data/character_type.h"
#include "game/data/helm_type.h"
#include "game/data/weekday.h"

namespace play {

/// What the profile and the tables need to know of the run and its controller, which fills this in.
struct RunContext {
  int dayOfWeek = 0;                          // Sunday is 0, UTC; a run keeps that of its start
  std::vector<CharacterType> characterTypes;  // featured characters; the profile has the index of one
  std::vector<HelmType> helmetTypes;          // boards to try out
  bool isPopRating = false;                   // the player has been asked to rate since the start

  // Bonuses of the run's score multiplier, as they were when it began or the booster was used.
  bool scoreBooster5Activated = false;
  int scoreBoosterActivated = 0;  // of the active board
  int scoreMultiple = 0;          // of the character

  int score = 0;
  double sameLaneTimeStamp = 0;  // game time of the last change of lane
  int sameLaneScoreStamp = 0;    // and the score then

  bool DayBrings(DayActivity activity) const {
    return activityOfWeekday[static_cast<std::size_t>(dayOfWeek)] == activity;
  }
};

inline Global<RunContext> runContext;

}  // namespace play
