#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/platform/orvel_app.h"

namespace play {

enum class LanguageKey : int;
struct ScoreTiers;

/// The tiers that a run can still reach, and how the panel of the run (HighestScoreHelper_Daily) shows and reports
/// them.
struct ScoreTargets {
  struct Target {
    int score = 0;                 // the score that this run needs
    int level = 0, lastLevel = 0;  // the tiers that this score reaches, counted from 1
  };

  LanguageKey title{};
  std::string_view icon = {}, background = {};  // sprites
  StatisticsEventOne category = {};
  std::string report = "newfinish,level";  // followed by the tier's number
  bool leadsToRank = false;                // the last target opens the rank challenge
  bool celebrates = false;                 // the runner cheers at each target
  int minimumInterval = 50;                // with each target, the next one is reached, too, if it is closer than this
  std::vector<Target> targets = {};        // the lowest first

  static ScoreTargets OfThisRun();
  static ScoreTargets InitNewTopRun_Dily();
  static ScoreTargets InitNewTopRun_TeamWork();
  static ScoreTargets InitTopRun();  // for Rush hour

  /// Adds the tiers that aren't reached yet. `carried`: the points of earlier runs that count, too.
  void AddTiers(const ScoreTiers& tiers, int carried = 0);
  void Add(int score, int level);  // call it for the lowest score first; tiers with the same score share a target
  void Announce(const Target& reached) const;
};

}  // namespace play
