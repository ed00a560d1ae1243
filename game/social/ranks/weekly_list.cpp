/*
 * Loads a weekly ranking, places the player in it and fills the table. Show() calls Load(), which
 * draws the device's copy or sends a request and starts a wait. HandleReply() fills topRunList
 * through ReadRows() and sets arrived_, the condition of that wait, after which FillTable() draws.
 * On a timeout ShowCopy() takes over. In WeeklyTopList, ReadRows() ends with UpdateOwnRow(), which
 * finds the player's rank in the list or asks the server for it.
 */
#include "game/social/ranks/weekly_list.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/core/weak_callback.h"
#include "game/net/score_rank_request.h"
#include "game/net/second_manager.h"
#include "game/net/serve_time_update.h"
#include "game/net/server_manager.h"
#include "game/profile/player_info.h"
#include "game/profile/vip.h"
#include "game/social/lists/row_fields.h"
#include "game/ui/widgets/lists/rank_cell.h"

namespace play {

DEFINE(WeeklyList)

std::optional<int> InsertOwnRow(std::vector<TopRun>& rows, const std::string& userId, int best, int maxRows) {
  // Needs a maxRows of at least 1. Example: scores 90, 70, 50 with maxRows 3, and a player without
  // a row whose best is 80. The new row replaces the 50 at index 2 with rank 3, then changes
  // places with the 70 and gets rank 2; the 90 stops it.
  const auto last = static_cast<std::size_t>(maxRows - 1);
  // This test comes before the search, so a full list can give nullopt even if it holds the
  // player's row. A score equal to the last one passes.
  if (rows.size() > last && best < rows[last].highestScore) return {};
  auto at = static_cast<std::size_t>(std::ranges::find(rows, userId, &TopRun::userId) - rows.begin());
  if (at == rows.size()) {
    at = std::min(at, last);
    rows.resize(std::max(rows.size(), at + 1));
    rows[at] = {.highestScore = best, .rank = static_cast<int>(at) + 1, .userId = userId};
  }
  for (; at > 0 && rows[at - 1].highestScore < best; --at) {
    std::swap(rows[at - 1], rows[at]);
    // The second swap returns the ranks to their positions, so only the other fields move.
    std::swap(rows[at - 1].rank, rows[at].rank);
  }
  return rows[at].rank;
}

// ---- all three lists

void WeeklyList::Show() {
  if (std::exchange(isShown_, true)) return;
  NonetTip->SetActive(false);
  Load();
}

void WeeklyList::ShowEmptyHint() { NonetTip->SetActive(topRunList.empty()); }

// The result points into topRunList, so it is valid only until the list changes.
const TopRun* WeeklyList::OwnRow() const {
  const auto own = std::ranges::find_if(
      topRunList, [](const TopRun& row) { return SecondManager::Instance().IsPlayer(row.userId); });
  return own == topRunList.end() ? nullptr : &*own;
}

ResultCallback WeeklyList::BeginPull() {
  constexpr float timeout = 5;
  // A true left over from the last reply would meet the condition of the new wait at once.
  arrived_ = false;
  const auto ended = [this](PullListResult result) {
    if (result == PullListResult::TimeOut) ShowCopy();
    if (result != PullListResult::Success) return ShowEmptyHint();
    if (isShown_) ListPull::ShowSuccess();
    FillTable();
  };
  pull_.Begin(timeout, [this] { return arrived_; }, ended);
  return WeakCallback(this, &WeeklyList::HandleReply);
}

void WeeklyList::HandleReply(ReplyStatus status, const Json& users) {
  if (status != ReplyStatus::Success || !users.is_object() || users.empty()) return pull_.Fail(status, isShown_);
  // Cleared only after the checks, so a failed or empty reply leaves the former rows in place.
  topRunList.clear();
  ReadRows(users);
  arrived_ = true;
}

void WeeklyList::FillTable() {
  ShowEmptyHint();
  if (topRunList.empty()) return;
  // A copy of the rows, because a late reply may change them while the list is scrolled
  table->Show(Lines(), [this, rows = topRunList](RankCell& cell, RankTable::Line line) {
    if (line.kind == RankTable::Title) FillTitle(cell, line.index);
    else cell.RefreshUI(rows[static_cast<std::size_t>(line.index)]);
  });
}

// ---- the world and VIPs

void WeeklyTopList::Load() {
  if (leaderboard().hasCopyOfToday()) return ShowCopy();
  // BeginPull() is evaluated as an argument, so the wait starts before the request is sent.
  ScoreRankRequest::GetRankList_Server_AES(leaderboard().rankKey, RankType::week, ServeTimeUpdate::Instance().Date(),
                                           leaderboard().maxRows, RankOrder::Desc, BeginPull());
}

void WeeklyTopList::ShowCopy() {
  pull_.result = PullListResult::Success;
  if (!topRunList.empty()) {
    UpdateOwnRow();
    return FillTable();
  }
  // The hint stays visible until the copy is read, and also if the copy can't be used.
  ShowEmptyHint();
  leaderboard().readCopy(WeakCallback(this, [this](const std::string& text) {
    ReadReply("the day's copy", ReplyKind::RankFetch, text, [this](ReplyStatus status, const Json& users) {
      if (status != ReplyStatus::Success || !users.is_object()) return;
      topRunList.clear();
      ReadRows(users);
      FillTable();
    });
  }));
}

void WeeklyTopList::ReadRows(const Json& users) {
  constexpr std::pair<std::string_view, std::string TopRunInfo::*> fields[] = {{"playerName", &TopRunInfo::playerName},
                                                                               {"country", &TopRunInfo::countryCode},
                                                                               {"playerLvl", &TopRunInfo::playerLevel},
                                                                               {"subscription", &TopRunInfo::isVip},
                                                                               {"picturlurl", &TopRunInfo::pictureUrl}};
  for (const auto& [userId, each] : users.items()) {
    TopRun& row = leaderboard().sharedRow(userId);
    TopRunInfo& info = ServerManager::Instance().GetTopRunInfo(userId);
    // A field missing from the reply keeps the value known so far.
    for (const auto& [name, field] : fields) info.*field = TextIn(each, name).value_or(info.*field);
    if (SecondManager::Instance().IsPlayer(userId)) {
      info.playerLevel = ToString(PlayerInfo::Instance().amountOfLevel());
      info.isVip = Vip::Mark();
    }
    row.highestScore = NumberIn(each, "score").value_or(row.highestScore);
    // The rank is the position in the reply: with two rows read, the next one gets 3. Callers must
    // therefore clear topRunList first.
    row.rank = static_cast<int>(topRunList.size()) + 1;
    topRunList.push_back(row);
  }
  OnRowsRead();
  UpdateOwnRow();
}

void WeeklyTopList::UpdateOwnRow() {
  constexpr int best = 0;  // ServerManager doesn't know the player's score of the week
  constexpr int searchRange = 10000;
  if (!IncludesPlayer()) return;
  const TopRun* own = OwnRow();
  const std::string userId = own ? own->userId : SecondManager::Instance().userId();
  // With best at 0, a list with free places takes a player without a row at its end: 30 rows of 50
  // give rank 31. A full list whose last score is above 0 gives nullopt, and the server is asked.
  if (const std::optional<int> rank = InsertOwnRow(topRunList, userId, best, leaderboard().maxRows))
    return SetOwnRank(*rank);
  if (own) ServerManager::Instance().OnRankIDChange();  // the list has the player's own row, so it can be shown at once
  ScoreRankRequest::RequestRankListWithScore_AES(leaderboard().rankKey, RankOrder::Asc, best, best + searchRange, 1,
                                                 WeakCallback(this, &WeeklyTopList::HandleOwnRank));
}

void WeeklyTopList::HandleOwnRank(ReplyStatus status, const Json& users) {
  if (status != ReplyStatus::Success) return;
  const bool hasRow = users.is_object() && !users.empty();
  const std::optional<int> rank = hasRow ? NumberIn(users.back(), "level") : std::nullopt;
  if (hasRow && !rank) LogMissing(NetworkConnect::Path(RequestCommand::GetRankListWithScore), "number", "level");
  if (rank) SetOwnRank(*rank);
  else ServerManager::Instance().OnRankIDChange();
}

void WeeklyTopList::SetOwnRank(int rank) {
  leaderboard().storeOwnRank(rank);
  ServerManager::Instance().OnRankIDChange();
}

}  // namespace play
