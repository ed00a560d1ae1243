#pragma once

#include "game/profile/preference.h"

namespace play {

/// The current season of a ranking and the one before it, as the server's lists have named them.
struct RankSeasons {
  Preference<int> current, last;  // while unknown, `current` is 0 and `last` is -1
  Preference<int> reward;         // reward.For(season) becomes 1 when the season ends
  int rewardWhileRunning;         // the value of reward.For(season) until then

  /// Whether this is the season before the current one. A server that lags behind may still name it.
  bool IsOutdated(int season) const { return current() != 0 && season == last(); }
  /// Makes this season the current one. Returns false if it is already.
  bool Begin(int season) const;
};

}  // namespace play
