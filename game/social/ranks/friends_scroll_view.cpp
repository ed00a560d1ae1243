/*
 * Loads and lays out the weekly ranking among Facebook friends. Load decides between a hint, the
 * rows it already has and a new request for the ids of the friends. ReadRows turns the answer into
 * rows, writing names and pictures into the user records that ServerManager shares with the cells.
 * Lines then gives the table its order of rows and separator.
 */
#include <nlohmann/json.hpp>

#include "engine/core/fields.h"
#include "game/data/constants.h"
#include "game/net/facebook_manger.h"
#include "game/net/fetch_pictures.h"
#include "game/net/score_rank_request.h"
#include "game/net/second_manager.h"
#include "game/net/serve_time_update.h"
#include "game/net/server_manager.h"
#include "game/social/lists/row_fields.h"
#include "game/social/ranks/weekly_list.h"

namespace play {

/// The week's scores of the player and the player's friends. Their names and pictures come from Facebook.
class FriendsScrollView : public WeeklyList {
 public:
  COMPONENT(FriendsScrollView, signInHint, noFriends)
  Ref<Object> signInHint, noFriends;  // shown instead of the rows, like NonetTip

  void ShowEmptyHint() override {
    signInHint->SetActive(false);
    WeeklyList::ShowEmptyHint();
    // Must follow the base method, which decides about NonetTip. If the pull succeeded and there
    // is still nothing to show, the reason is a lack of friends, so the other hint replaces it.
    noFriends->SetActive(NonetTip->active() && pull_.result == PullListResult::Success);
    if (noFriends->active()) NonetTip->SetActive(false);
  }

 private:
  void Load() override {
    signInHint->SetActive(!SecondManager::Instance().facebook());
    noFriends->SetActive(false);
    if (!SecondManager::Instance().facebook()) return;
    // Rows that are still fresh are shown again without asking Facebook or the server.
    if (pull_.IsFresh()) return FillTable();
    FacebookManger::Instance().GetFriends();
    const std::string ids = FacebookManger::Instance().FriendsIds();
    if (ids.empty()) {
      pull_.result = PullListResult::Success;  // there are no friends to request
      return ShowEmptyHint();
    }
    ScoreRankRequest::RequestFriendRankList_Server_AES(std::string(Constants::serverWeekRankTag), RankType::week,
                                                       ServeTimeUpdate::Instance().Date(), PlatFormType::facebook, ids,
                                                       RankOrder::Desc, BeginPull());
  }

  void ReadRows(const Json& users) override {
    ServerManager& server = ServerManager::Instance();
    std::vector<std::string> pictures;
    for (const auto& [userId, each] : users.items()) {
      const std::optional<std::string> facebookId = TextIn(each, "facebookID");  // a user without a row is `false`
      if (!facebookId) continue;
      TopRunInfo& info = server.GetTopRunInfo(userId);
      info.facebookName = FacebookManger::Instance().GetNameAccrodingID(*facebookId);
      info.pictureUrl = FacebookManger::Instance().GetPictureAccrodingID(*facebookId);
      pictures.push_back(info.pictureUrl);

      server.AddFriendTopRun({.userId = userId});
      // A reference to the shared row, so the score and rank below are stored in ServerManager
      // too. The row must be added first, as the result is dereferenced at once.
      TopRun& row = *server.GetFriendTopRun(userId);
      // An answer without a score keeps the one that the shared row already has.
      row.highestScore = NumberIn(each, "score").value_or(row.highestScore);
      // The request asks for descending order, so the position gives the rank: after two accepted
      // rows the next has rank 3. Users skipped above take no rank.
      row.rank = static_cast<int>(topRunList.size()) + 1;
      topRunList.push_back(row);
      if (userId == SecondManager::Instance().userId()) server.SynchroniseRankIDGlobal(row.rank);
    }
    // Announced once after the loop, when the own rank is settled; MyRankCell listens to this
    // event.
    server.OnRankIDChange();
    FetchMissingPictures(pictures);
  }

  /// A line separates the first three from the others.
  std::vector<RankTable::Line> Lines() const override {
    std::vector<RankTable::Line> lines;
    for (int row = 0; row < std::ssize(topRunList); ++row) {
      // Five rows give Row 0, 1, 2, Title, Row 3, 4. With three rows or fewer there is no
      // separator.
      if (row == 3) lines.push_back({RankTable::Title, 0});
      lines.push_back({RankTable::Row, row});
    }
    return lines;
  }
};
DEFINE(FriendsScrollView)

}  // namespace play
