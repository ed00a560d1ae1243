/*
 * Keeps the player's best honour score in step with the server while seasons change. A reply to
 * GetScore() goes through PullGlobalListListener(), where HandleReply() settles the season, then
 * the rows, the bands and last season's prize, and only then does Upload() send a score that is
 * still unconfirmed. Runs enter through SubmitScore(), and RaiseBest() keeps a new best in the
 * preferences until a successful upload clears it. The lookups for last season read both `toprun`
 * and `topreward`, so they need a list that has brought rows and bands.
 */
#include "game/social/honour/hornor_score.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/numbers.h"
#include "engine/core/the_one.h"
#include "game/data/language_key.h"
#include "game/net/cache.h"
#include "game/net/score_rank_request.h"
#include "game/net/second_manager.h"
#include "game/net/serve_time_update.h"
#include "game/net/server_manager.h"
#include "game/profile/new_day.h"
#include "game/profile/player_info.h"
#include "game/social/honour/hornor_friends_scroll_view.h"
#include "game/social/lists/rank_seasons.h"
#include "game/social/lists/row_fields.h"
#include "game/social/lists/sort_best_first.h"

namespace play {

DEFINE(HornorScore)

namespace {

const std::string_view path = NetworkConnect::Path(RequestCommand::PullGroupCometeData);

// For(season): 1 until a list of this season has brought the prize for the season before
constexpr Preference hasReward{"HasHornorRankReward"};
constexpr RankSeasons seasons{HornorScore::current_season, HornorScore::last_season, hasReward, 1};

// The season's best score while the server hasn't confirmed it, and the number of that season (0: unknown)
constexpr Preference unsentScore{"UnsentHornorScore"}, unsentSeason{"UnsentHornorSeason"};

// The end of the known season, and the best score since then. That score counts for the season that the next list
// names.
constexpr Preference seasonEnd{"HornorSeasonEnd", ""};
constexpr Preference bestSinceEnd{"BestSinceHornorSeasonEnd"};

/// If the game has stayed open overnight, it requests the current list, as it would after a start.
const Subscription newDay(NewDay::utc, [] {
  // Until the first list has arrived, Step() and SendBest() make the requests, so a new day adds
  // none.
  if (*HornorScore::GetServerData) HornorScore::Instance().GetScore();
});

bool SeasonMayBeOver() {
  return ParseDateTime(seasonEnd()).value_or(DateTime()) <= ServeTimeUpdate::Instance().LatestNow();
}

void DeleteUnsent() {
  unsentScore.Delete();
  unsentSeason.Delete();
}

// A better score may be stored while the request is running. If 500 was sent and 700 is stored
// before the reply, the values differ and 700 stays for the next upload.
void Upload() {
  if (!unsentScore.IsSet()) return;
  ScoreRankRequest::UploadHornorScore(unsentScore(), [sent = unsentScore()](ReplyStatus status, const Json&) {
    if (status != ReplyStatus::Success) return;
    for (const auto& copy : {Cache::IsCacheAllRank, Cache::IsCacheVipRank}) copy.Set(0);  // both lack this score
    if (unsentScore() == sent) DeleteUnsent();
  });
}

// Friends without a name are passed over, so they can't blank out what the server's row already
// has.
void MergeFriend(HornorRankInfo& row) {
  for (const HornorRankInfo& known : *HornorFriendsScrollView::toprun) {
    if (known.userId != row.userId || known.facebookName.empty()) continue;
    row.FacebookID = known.FacebookID;
    row.pictureUrl = known.pictureUrl;
    row.facebookName = known.facebookName;
  }
}

}  // namespace

HornorScore& HornorScore::Instance() { return PersistentInstance<HornorScore>(); }

// Any level outside 1 to 5, including -1 for no level, gets the last name.
LanguageKey HornorScore::GetRankHornorKey(int level) {
  using enum LanguageKey;
  constexpr LanguageKey names[] = {RANK_HONOR01, RANK_HONOR02, RANK_HONOR03, RANK_HONOR04, RANK_HONOR05};
  return level >= 1 && level <= std::ssize(names) ? names[level - 1] : RANK_HONOR06;
}

// ---- the list

void HornorScore::Step() {
  constexpr int maxRequests = 8;
  if (*GetServerData || requestCount_ > maxRequests) return SetEnabled(false);
  // The wait doubles until it lies ahead of the clock: if the first check passes at 12 seconds, 5
  // becomes 10 and then 20. This happens before the test for a user id, so a try without one uses
  // up its turn but isn't counted as a request.
  if (!*IsGameovered || clock.realTime <= nextRequestTime_) return;
  while (nextRequestTime_ < clock.realTime) nextRequestTime_ *= 2;
  if (!SecondManager::localuserid.IsSet()) return;
  ++requestCount_;
  GetScore();
}

void HornorScore::GetScore(std::function<void()> onAccepted) {
  ScoreRankRequest::RequestGroupCompeteData([onAccepted = std::move(onAccepted)](ReplyStatus status, const Json& data) {
    if (Instance().PullGlobalListListener(status, data) && onAccepted) onAccepted();
  });
}

// Upload() has to follow HandleReply(), which drops a score of another season and may bring in one
// from `bestSinceEnd`. Listeners are told last, when the rows and the score agree.
bool HornorScore::PullGlobalListListener(ReplyStatus status, const Json& data) {
  if (status != ReplyStatus::Success || !HandleReply(data)) return false;
  Upload();
  OnValueChange();
  return true;
}

// The checks come before the first write, so a rejected reply leaves the known list, season and
// scores as they were.
bool HornorScore::HandleReply(const Json& data) {
  if (!HasFields(path, data, {"rank_data", "reward"}, {"left_seconds", "current_season"})) return false;
  const Json *rows = Member(data, "rank_data"), *bands = Member(data, "reward");
  const std::optional<int> secondsLeft = NumberIn(data, "left_seconds"), season = NumberIn(data, "current_season");
  if (seasons.IsOutdated(*season)) return false;
  *GetServerData = true;
  *left_seconds = *secondsLeft;
  *timestartime = Truncate(clock.realTime);
  // This must be read before Begin() works on the season's number. When no season was known, a
  // score from earlier runs isn't reset, because it can still count for the season that this reply
  // names.
  const bool isFirst = current_season() == 0;
  if (seasons.Begin(*season) && !isFirst) {
    PlayerInfo::CurHornorScore.Set(0);
    UpRankPersonCount.Set(0);
  }
  // `left_seconds` starts at 0 again with each start of the game, while this stored date lets
  // SeasonMayBeOver() answer before a list arrives.
  seasonEnd.Set(ToString(ServeTimeUpdate::Instance().Now() + Duration::Seconds(*secondsLeft)));

  // A score stored for season 7 is kept if the reply names 7 and deleted if it names 8. A score
  // with season 0 is adopted by the season in the reply.
  if (unsentScore.IsSet() && (unsentSeason() == 0 || unsentSeason() == *season)) {
    unsentSeason.Set(*season);
    PlayerInfo::CurHornorScore.Set(unsentScore());
  } else {
    DeleteUnsent();
  }
  // Without rows, the former list and bands stay. The bands are read before the prize, since the
  // player's level is worked out from them.
  if (!rows->empty() && ReadRows(*rows)) {
    if (!bands->empty()) ReadBands(*bands);
    SavePrize();
  }
  // This runs after the new season is set and the player's row is read, so the score is marked
  // with the right season and counts only if it beats the known best.
  RaiseBest(bestSinceEnd());
  bestSinceEnd.Delete();
  return true;
}

// Replaces `toprun`. A uuid that isn't text ends the reading, and the caller then skips the bands
// and the prize.
bool HornorScore::ReadRows(const Json& rows) {
  toprun.clear();
  for (const Json& each : rows) {
    const Json* uuid = Member(each, "uuid");
    if (uuid && !uuid->is_string()) return LogMissing(path, "text", "uuid"), false;
    HornorRankInfo row = HornorRankInfo::Read(each);
    MergeFriend(row);
    row.IsME = uuid && String(*uuid) == SecondManager::Instance().localuuid();
    if (row.IsME) {
      // The server may not have the latest run yet: with 400 in the row and 650 unsent, the row
      // shows 650. HandleReply() has already deleted an unsent score of another season.
      row.score = std::max(row.score, unsentScore());
      PlayerInfo::CurHornorScore.Set(row.score);
      PlayerInfo::Instance().LastSeasonSocre = row.last_season_score;
    }
    // The player's row is kept even with 0 points, because the results of last season are read
    // from it.
    if (row.IsME || row.score >= 1) toprun.push_back(std::move(row));
  }
  return true;
}

void HornorScore::ReadBands(const Json& bands) {
  topreward.clear();
  for (const Json& each : bands) {
    const Json* goods = Member(each, "goods");
    if (!goods) continue;
    RankReward& band = topreward.emplace_back();
    band.min = NumberIn(each, "rs_lower").value_or(0);
    band.max = NumberIn(each, "rs_ceil").value_or(0);
    band.name = TextIn(each, "name").value_or("");
    // A band with unusable goods keeps its place with a reward of 0, because its index determines
    // the level.
    if (!goods->is_array() || goods->empty()) continue;
    const std::optional<int> amount = NumberIn(goods->front(), "goods_num");
    if (!amount) continue;
    // A missing type counts as coins. An amount of 200 then gives `coinReward` 200 and `keyReward`
    // -1, which is what type() and amount() test.
    const bool coins = NumberIn(goods->front(), "goods_type").value_or(1) == 1;
    band.coinReward = coins ? *amount : -1;
    band.keyReward = coins ? -1 : *amount;
  }
}

/// Stores the prize for last season. Call this only if the reply had rows. In the first moments of a season the list
/// may be empty, and `toprun` still has last season's rows.
void HornorScore::SavePrize() {
  const auto isDue = hasReward.For(current_season());
  const int level = GetMyLastSeasonHornor(), score = PlayerInfo::Instance().LastSeasonSocre;
  const RankReward* band = GetLastSeasonReward();
  // If a condition fails, the flag stays set and a later list of this season can still bring the
  // prize. Once it is cleared below, further lists can't add the prize twice.
  if (isDue() != 1 || !last_season.IsSet() || level == -1 || score <= 0 || !band) return;
  isDue.Set(0);
  prizes.Add({SeasonPrize{.place = level, .score = score, .goods = {{band->type(), band->amount()}}}});
}

// The own score has to be in the row before sorting, or the player would be placed by an older
// one.
void HornorScore::OrderTopRun() {
  if (toprun.size() < 2) return;
  SetMyRankScore(PlayerInfo::CurHornorScore());
  SortBestFirst(toprun, &HornorRankInfo::score);
}

// ---- the player's row

void HornorScore::SubmitScore(int score) {
  // After the known end, a run is kept for both seasons. With a best of 900, a run of 300 changes
  // nothing in RaiseBest(), but if the next list opens a new season, the best falls to 0 and the
  // 300 from `bestSinceEnd` can count there.
  if (SeasonMayBeOver()) bestSinceEnd.Set(std::max(bestSinceEnd(), score));
  RaiseBest(score);
}

void HornorScore::RaiseBest(int score) {
  // An equal score isn't a new best, so it causes no further upload.
  if (score <= PlayerInfo::CurHornorScore()) return;
  PlayerInfo::Instance().SetHighestScore(score);
  PlayerInfo::CurHornorScore.Set(score);
  unsentScore.Set(score);
  unsentSeason.Set(current_season());
  SetMyRankScore(score);
}

void HornorScore::OnValueChange() { ServerManager::Instance().OnScoreChange(); }

/// The server counts a score for the season that is running there. So once the known season may be over, this requests
/// the next list instead of sending the score.
void HornorScore::SendBest() {
  // With no known season the score is sent anyway. A score held back here is sent by the listener
  // of the requested list, if it still belongs to the season.
  const bool isOutdated = current_season() != 0 && SeasonMayBeOver();
  if (!isOutdated) Upload();
  const bool isMissing = *IsGameovered && !*GetServerData;  // after the first run, Step() requests it
  if (isOutdated || isMissing) Instance().GetScore();
}

bool HornorScore::HasUnsentScore() { return unsentScore.IsSet() || bestSinceEnd.IsSet(); }

void HornorScore::SetMyRankScore(int score) {
  if (HornorRankInfo* own = RefreshOwnRow(toprun)) own->score = score;
}

int HornorScore::GetMeIndex() const {
  const auto own = std::ranges::find_if(toprun, &HornorRankInfo::IsME);
  return own == toprun.end() ? -1 : static_cast<int>(own - toprun.begin());
}

// With 10 rows and the player at index 6, this gives 3. Without a row for the player the index is
// -1, and all 10 are counted.
int HornorScore::GetDownMeIdxNum() const {
  return toprun.size() < 2 ? 0 : static_cast<int>(toprun.size()) - 1 - GetMeIndex();
}

int HornorScore::GetCurHornorScore() {
  const HornorRankInfo* own = RefreshOwnRow(toprun);
  return own ? own->score : 0;
}

std::string HornorScore::GetCurHornorHeadid() {
  const HornorRankInfo* own = RefreshOwnRow(toprun);
  return own ? own->headiconID : "1";
}

// ---- last season

int HornorScore::GetLastSeasonHornor(int score) const {
  // Needs the bands in falling order. The first is skipped and the last means no medal, so six
  // bands can give levels 2 to 5. If bands 1 to 4 start at 4000, 3000, 2000 and 1000, a score of
  // 2500 stops at index 3, which is level 4.
  for (std::size_t band = 1; band + 1 < topreward.size(); ++band)
    if (topreward[band].min <= score) return static_cast<int>(band) + 1;
  return -1;
}

// Only the row's flag can give level 1, since the search by score leaves out the champion's band.
int HornorScore::LastSeasonHornorOf(const HornorRankInfo& row) const {
  return row.IsChampion ? 1 : GetLastSeasonHornor(row.last_season_score);
}

int HornorScore::GetMyLastSeasonHornor() {
  const HornorRankInfo* own = RefreshOwnRow(toprun);
  return own ? LastSeasonHornorOf(*own) : -1;
}

// A player without a row is rated with a score of 0. The pointer leads into `topreward`, so don't
// keep it past the next list.
const HornorScore::RankReward* HornorScore::GetLastSeasonReward() {
  if (toprun.empty()) return nullptr;
  const int level = GetMeIndex() < 0 ? GetLastSeasonHornor(0) : GetMyLastSeasonHornor();
  return level >= 1 && level <= std::ssize(topreward) ? &topreward[static_cast<std::size_t>(level - 1)] : nullptr;
}

}  // namespace play
