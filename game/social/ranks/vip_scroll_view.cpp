/*
 * Supplies the VIP ranking to WeeklyTopList, which does the requesting, the reading and the search
 * for the player's rank. Its Leaderboard holds the settings and callbacks, and the overrides
 * change the steps where VIPs differ. Rows arrive in topRunList, their missing pictures are
 * fetched, and Lines() maps them to the table.
 */
#include <algorithm>

#include "engine/core/fields.h"
#include "game/data/constants.h"
#include "game/net/cache.h"
#include "game/net/fetch_pictures.h"
#include "game/net/server_manager.h"
#include "game/profile/player_info.h"
#include "game/profile/vip.h"
#include "game/social/ranks/weekly_list.h"

namespace play {

/// The week's fifty best VIPs.
class VipScrollView : public WeeklyTopList {
 public:
  COMPONENT(VipScrollView)

 private:
  const Leaderboard& leaderboard() const override {
    static const Leaderboard vips{.rankKey = std::string(Constants::serverVIPRankTag),
                                  .maxRows = 50,
                                  .hasCopyOfToday = [] { return Cache::IsCacheVipRank() == 1; },
                                  .readCopy = Cache::ReadVIPRun,
                                  .storeOwnRank = [](int rank) { PlayerInfo::Instance().VipRank = rank; },
                                  .sharedRow = [](const std::string& userId) -> TopRun& {
                                    // The Add call comes first, because the result of GetVipTopRun
                                    // is dereferenced without a check.
                                    ServerManager::Instance().AddVipTopRun({.userId = userId});
                                    return *ServerManager::Instance().GetVipTopRun(userId);
                                  }};
    return vips;
  }

  // Without today's copy but with a fresh pull, the rows in memory are drawn again and no request
  // goes out.
  void Load() override {
    if (!leaderboard().hasCopyOfToday() && pull_.IsFresh()) FillTable();
    else WeeklyTopList::Load();
  }

  void OnRowsRead() override {
    std::vector<std::string> pictures;
    for (const TopRun& row : topRunList) pictures.push_back(ServerManager::Instance().GetTopRunInfo(row).pictureUrl);
    FetchMissingPictures(pictures);
  }

  bool IncludesPlayer() const override { return Vip::IsMember(); }

  // The base class ignores a failed rank request; here the failure is also passed to pull_.
  void HandleOwnRank(ReplyStatus status, const Json& users) override {
    if (status == ReplyStatus::Success) WeeklyTopList::HandleOwnRank(status, users);
    else pull_.Fail(status, isShown_);
  }

  std::vector<RankTable::Line> Lines() const override {
    std::vector<RankTable::Line> lines;
    // A list of 53 rows gives 50 lines, with indexes 0 to 49.
    for (int row = 0; row < std::min(static_cast<int>(topRunList.size()), leaderboard().maxRows); ++row)
      lines.push_back({RankTable::Row, row});
    return lines;
  }
};
DEFINE(VipScrollView)

}  // namespace play
