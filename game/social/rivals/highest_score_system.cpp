/*
 * Keeps the rivals of a run and hands them out one at a time. The lists run from best to worst, so
 * targetIndex_ starts near the end and counts down. GatherRivals() builds the season's list,
 * InitNewTopRun() picks a list and the first target, NextnewTopRun() advances, and End() settles
 * who was passed last. A second path uses the week's user ids: PullListListener() fills them, and
 * Init() and Next() walk them through the same Begin(), At() and Advance().
 */
#include "game/social/rivals/highest_score_system.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "engine/content/assets.h"
#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/core/weak_callback.h"
#include "game/net/fetch_pictures.h"
#include "game/net/key_value_request.h"
#include "game/net/second_manager.h"
#include "game/net/server_manager.h"
#include "game/profile/player_info.h"
#include "game/run/game_stats.h"
#include "game/social/honour/hornor_score.h"
#include "game/social/lists/row_fields.h"
#include "game/social/lists/sort_best_first.h"

namespace play {

DEFINE(HighestScoreSystem)

namespace {

// The count includes the player's own row, which GatherRivals() leaves out.
bool SeasonHasRivals() { return HornorScore::Instance().toprun.size() >= 3; }

TopRun RivalOf(const HornorRankInfo& row) {
  return {.playerName = row.playerName,
          .highestScore = row.score,
          .headId = row.headiconID,
          .sub = row.subscription,
          .userId = row.userId,
          .facebookName = row.facebookName,
          .pictureUrl = row.pictureUrl};
}

// The rank is the index + 1, which End() relies on to get from a row back to its index.
void AssignRanks(auto& rows) {
  int rank = 0;
  for (TopRun& row : rows) row.rank = ++rank;
}

int LastIndex(const auto& rows) { return static_cast<int>(rows.size()) - 1; }

}  // namespace

HighestScoreSystem& HighestScoreSystem::Instance() {
  static Global<Ref<HighestScoreSystem>> instance;
  if (!*instance) *instance = Copy(*Load<Template>("ranks/Rivals")->root).Get<HighestScoreSystem>();
  return **instance;
}

void HighestScoreSystem::Created() { AssignRanks(topRuns_AI); }

// ---- the rivals of a run

void HighestScoreSystem::GatherRivals() {
  // Reset first, because it may point into rivals_, which is cleared next.
  lastBeatenTopRun = nullptr;
  rivals_.clear();
  if (!SeasonHasRivals()) return;
  rivals_.assign(topRuns_AI.begin(), topRuns_AI.end());
  for (const HornorRankInfo& row : HornorScore::Instance().toprun)
    if (!row.IsME && !row.playerName.empty()) rivals_.push_back(RivalOf(row));
  // Sorting must come before the ranks, as the made-up rivals and the season's players were
  // appended as two blocks.
  SortBestFirst(rivals_, &TopRun::highestScore);
  AssignRanks(rivals_);
}

const TopRun* HighestScoreSystem::InitNewTopRun() {
  isDailyChallenge = false;
  if (rivals_.empty()) GatherRivals();
  return SeasonHasRivals() ? Begin(RivalList::Season, LastIndex(rivals_))
                           : Begin(RivalList::MadeUp, LastIndex(topRuns_AI));
}

const TopRun* HighestScoreSystem::NextnewTopRun() {
  if (targetIndex_ > 0) PlayerInfo::Instance().transcendByLeadborad.Set(true);
  return Advance();
}

void HighestScoreSystem::End(int score) {
  if (!lastBeatenTopRun) return;
  // Begins at the last rival passed, not at the target, because rivals between them may have been skipped.
  for (int index = lastBeatenTopRun->rank - 1; At(index) && At(index)->highestScore < score; --index)
    lastBeatenTopRun = At(index);
}

void HighestScoreSystem::AddFriendTopRun(const HornorRankInfo& friendInfo) {
  // rivals_ is a deque, so appending leaves pointers to earlier rows valid.
  if (std::ranges::count(rivals_, friendInfo.playerName, &TopRun::playerName) == 0)
    rivals_.push_back(RivalOf(friendInfo));
}

const TopRun* HighestScoreSystem::Begin(RivalList list, int index) {
  rivalList_ = list;
  targetIndex_ = index;
  return At(index);
}

const TopRun* HighestScoreSystem::At(int index) const {
  // An index of -1 becomes a huge number here and fails the size tests, so callers may count down
  // past 0 and get null.
  const auto at = static_cast<std::size_t>(index);
  switch (rivalList_) {
    case RivalList::MadeUp: return at < topRuns_AI.size() ? &topRuns_AI[at] : nullptr;
    case RivalList::Season: return at < rivals_.size() ? &rivals_[at] : nullptr;
    case RivalList::Week: break;
  }
  return at < weekUserIds_.size() ? ServerManager::Instance().GetGlobalTopRun(weekUserIds_[at]) : nullptr;
}

/// A rival who leads by less than minimumInterval is skipped, and doesn't count as passed.
const TopRun* HighestScoreSystem::Advance() {
  const std::int64_t score = GameStats::Instance().score();
  // Example: a score of 1000, a minimumInterval of 50 and rivals at 990, 1030 and 1060. The first
  // is recorded as passed, the second is skipped and the third is returned.
  while (const TopRun* rival = At(--targetIndex_)) {
    if (rival->highestScore < score) lastBeatenTopRun = rival;
    if (rival->highestScore >= score + minimumInterval) return rival;
  }
  return nullptr;
}

// ---- the week's list

void HighestScoreSystem::Add(const std::string& userId) {
  if (!userId.empty()) weekUserIds_.push_back(userId);
}

const TopRun* HighestScoreSystem::Init() {
  if (weekUserIds_.empty() || !PlayerInfo::Instance().transcendByLeadborad())
    return Begin(RivalList::MadeUp, LastIndex(topRuns_AI));
  const auto own = std::ranges::find_if(
      weekUserIds_, [](const std::string& userId) { return SecondManager::Instance().IsPlayer(userId); });
  // Begins just above the player: for a player at index 4 the target is 3. A player who isn't
  // listed gives the last index, and one at the top gives -1, hence null.
  return Begin(RivalList::Week, static_cast<int>(own - weekUserIds_.begin()) - 1);
}

const TopRun* HighestScoreSystem::Next() { return isAI() ? NextnewTopRun() : Advance(); }

void HighestScoreSystem::PullListListener(ReplyStatus status, const Json& scores) {
  if (status != ReplyStatus::Success || !scores.is_object()) return;
  ServerManager& server = ServerManager::Instance();
  std::vector<std::string> others;
  // Cleared only after the checks, so a failed reply keeps the former list.
  Clear();
  for (const auto& [userId, score] : scores.items()) {
    server.AddGlobalTopRun({.playerName = userId, .userId = userId});
    weekUserIds_.push_back(userId);
    TopRun& row = *server.GetGlobalTopRun(userId);
    row.highestScore = NumberIn(scores, userId).value_or(0);
    row.rank = static_cast<int>(weekUserIds_.size());
    if (userId != SecondManager::Instance().userId()) others.push_back(userId);
  }
  if (others.empty()) return;
  RequestUserValues(Join(others, ","), "playerName", &TopRunInfo::playerName);
  RequestUserValues(Join(others, ","), "pictureUrl", &TopRunInfo::pictureUrl);
}

void HighestScoreSystem::RequestUserValues(const std::string& userIds, const std::string& key,
                                           std::string TopRunInfo::* field) {
  const auto handle = [this, field](ReplyStatus status, const Json& values) {
    if (status != ReplyStatus::Success) return;
    std::vector<std::string> received;
    // Runs over the ids that are listed when the reply arrives. An id without a value keeps what
    // it had.
    for (const std::string& userId : weekUserIds_)
      if (const std::optional<std::string> value = TextIn(values, userId))
        received.push_back(ServerManager::Instance().GetTopRunInfo(userId).*field = *value);
    if (field == &TopRunInfo::pictureUrl) FetchMissingPictures(received);
  };
  StringKeyValueRequest::GetStringData(userIds, key, WeakCallback(this, handle));
}

}  // namespace play
