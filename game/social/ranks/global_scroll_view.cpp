/*
 * Supplies what the weekly world ranking needs on top of WeeklyTopList: where its cached copy, own
 * rank and shared rows live, and how the rows are grouped. After reading, the ids of the rows are
 * handed to HighestScoreSystem, replacing the earlier ones.
 */
#include <algorithm>

#include "engine/core/fields.h"
#include "game/data/constants.h"
#include "game/net/cache.h"
#include "game/net/server_manager.h"
#include "game/profile/player_info.h"
#include "game/social/ranks/rank_reward_cell.h"
#include "game/social/ranks/weekly_list.h"
#include "game/social/rivals/highest_score_system.h"

namespace play {

/// The week's hundred best players, under the titles of their bands.
class GlobalScrollView : public WeeklyTopList {
 public:
  COMPONENT(GlobalScrollView, rankRewards)
  std::vector<WeeklyBand> rankRewards;  // from rank 1 down, without gaps

 private:
  const Leaderboard& leaderboard() const override {
    static const Leaderboard world{.rankKey = std::string(Constants::serverWeekRankTag),
                                   .maxRows = 100,
                                   .hasCopyOfToday = [] { return Cache::IsCacheAllRank() == 1; },
                                   .readCopy = Cache::ReadAllRank,
                                   .storeOwnRank = [](int rank) { PlayerInfo::Instance().GlobalRank = rank; },
                                   .sharedRow = [](const std::string& userId) -> TopRun& {
                                     // The row is added before it is fetched, because the result
                                     // is dereferenced without a check.
                                     ServerManager::Instance().AddGlobalTopRun({.userId = userId});
                                     return *ServerManager::Instance().GetGlobalTopRun(userId);
                                   }};
    return world;
  }

  void OnRowsRead() override {
    HighestScoreSystem::Instance().Clear();
    for (const TopRun& row : topRunList) HighestScoreSystem::Instance().Add(row.userId);
  }

  std::vector<RankTable::Line> Lines() const override {
    const int count = std::min(static_cast<int>(topRunList.size()), leaderboard().maxRows);
    std::vector<RankTable::Line> lines;
    int titles = 0, rows = 0;
    for (const WeeklyBand& band : rankRewards) {
      // The bands rise without gaps, so the first one that starts beyond the last row ends the
      // list. With five rows and bands 1-1, 2-3, 4-10 and 11-20, the titles stand before rows 0, 1
      // and 3, and the fourth band is left out.
      if (band.min > count) break;
      lines.push_back({RankTable::Title, titles++});
      while (rows < std::min(band.max, count)) lines.push_back({RankTable::Row, rows++});
    }
    return lines;
  }

  // `index` is the number that Lines gave the title, which equals the band's place in rankRewards.
  void FillTitle(RankCell& cell, int index) override { cell.RefreshUI(rankRewards[static_cast<std::size_t>(index)]); }
};
DEFINE(GlobalScrollView)

}  // namespace play
