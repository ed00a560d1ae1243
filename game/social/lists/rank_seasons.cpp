/*
 * Stores the step from one season to the next.
 */
#include "game/social/lists/rank_seasons.h"

namespace play {

bool RankSeasons::Begin(int season) const {
  const int before = current();
  if (season == before) return false;
  // The first known season only sets `current`.
  if (before != 0) {
    if (last() != before) reward.For(before).Set(1);
    last.Set(before);
    reward.For(season).Set(rewardWhileRunning);
  }
  current.Set(season);
  return true;
}

}  // namespace play
