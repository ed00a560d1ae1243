#pragma once

#include "game/profile/remembered.h"

namespace play {

/// The seasons of a ranking, as its lists have named them: the present one, and the one before, whose reward waits.
struct RankSeasons {
  Remembered<int> current, last;  // 0 and -1: none is known
  Remembered<int> reward;         // For(season): 1 once the season is over, until its reward is settled
  int rewardWhileRunning;

  /// A server that lags behind may still name the season before.
  bool IsOutdated(int season) const { return current() != 0 && season == last(); }
  /// Notes the season that a list names; false when it is the known one. The first ever has none before it to settle.
  bool Begin(int season) const;
};

}  // namespace play
