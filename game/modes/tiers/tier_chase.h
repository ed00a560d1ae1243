#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/platform/orvel_app.h"

namespace play {

enum class LanguageKey : int;
struct ScoreTiers;

/// The tiers that a run can still reach, and how its panel (HighestScoreHelper_Daily) shows and reports them.
struct TierChase {
  struct Target {
    int score = 0;                 // of this run
    int level = 0, lastLevel = 0;  // the tiers that fall with it, from 1
  };

  LanguageKey title{};
  std::string_view icon = {}, ground = {};  // sprites
  StatisticsEventOne category = {};
  std::string report = "newfinish,level";  // before a tier's number
  bool leadsToRank = false;                // the last target opens the rank challenge
  bool celebrates = false;                 // the runner cheers at each
  int minimumInterval = 50;                // a target that leads the score by less falls with the one before it
  std::vector<Target> targets = {};        // the lowest first

  static TierChase OfThisRun();
  static TierChase InitNewTopRun_Dily();
  static TierChase InitNewTopRun_TeamWork();
  static TierChase InitTopRun();  // of the crazy runner

  /// Adds those that are not yet reached. `carried` points count before the run's own.
  void AddTiers(const ScoreTiers& tiers, int carried = 0);
  void Add(int score, int level);  // in rising order; a tier with the last target's score joins it
  void Announce(const Target& reached) const;
};

}  // namespace play
