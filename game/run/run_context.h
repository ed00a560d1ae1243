#pragma once

#include <array>

#include "engine/core/global.h"
#include "game/data/character_type.h"
#include "game/data/helm_type.h"
#include "game/data/weekday.h"

namespace play {

/// What the profile, the tables and the missions need to know about the run. Most of it comes from Game and GameStats.
struct RunContext {
  // The trial runners and the trial boards, in turn. PlayerInfo has the indices of the current ones.
  static constexpr std::array characterTypes{CharacterType::diver, CharacterType::lamplighter, CharacterType::stargazer,
                                             CharacterType::fox};
  static constexpr std::array helmetTypes{HelmType::dinghy, HelmType::rail,    HelmType::mattress, HelmType::clock_hand,
                                          HelmType::comb,   HelmType::lantern, HelmType::comet,    HelmType::lightning};
  static constexpr int trialRunnerBonus = 5;  // what the trial runner adds to the score multiplier

  int dayOfWeek = 0;         // in UTC, from 0 for Sunday; a run keeps the day on which it began
  bool isPopRating = false;  // the player has been asked for a rating since the program started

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
