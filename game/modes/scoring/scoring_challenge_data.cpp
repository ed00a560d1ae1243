#include "game/modes/scoring/scoring_challenge_data.h"

#include "game/social/lists/sort_best_first.h"

namespace play {

int ScoringChallengeData::GetMyLastSeasonRank() {
  const HornorRankInfo* own = FreshOwnRow(*toprun);
  return own ? own->last_season_rank : -1;
}

int ScoringChallengeData::GetMyLastSeasonScore() {
  const HornorRankInfo* own = FreshOwnRow(*toprun);
  return own ? own->last_season_score : -1;
}

void ScoringChallengeData::OrderRankReward() {
  SortBestFirst(*topreward, [](const RankReward2& band) { return -std::int64_t{band.max}; });
}

}  // namespace play
