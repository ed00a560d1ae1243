/*
 * Follows a season from the server's clock and the last accepted list, and keeps the player's
 * total, rank and prizes. AddRun puts a run into the total or, if its season is uncertain, into a
 * waiting score. SendTotal then uploads the total or pulls a new list. PullGlobalListListener
 * takes the reply: it starts a new season if there is one, adds the waiting runs, reads rows and
 * bands, saves the last season's prize and uploads what the server lacks. GetServerData, which
 * Pull clears, lets only one good reply through per pull.
 */
#include "game/modes/scoring/scoring_challenge_data.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "engine/core/clock.h"
#include "engine/core/delay.h"
#include "engine/core/numbers.h"
#include "engine/core/text.h"
#include "game/data/time_text.h"
#include "game/net/fetch_pictures.h"
#include "game/net/network_request.h"
#include "game/net/score_rank_request.h"
#include "game/net/second_manager.h"
#include "game/net/serve_time_update.h"
#include "game/profile/new_day.h"
#include "game/profile/player_info.h"
#include "game/run/tutorial/tutorial_controller.h"
#include "game/social/lists/rank_seasons.h"
#include "game/social/lists/row_fields.h"
#include "game/social/lists/sort_best_first.h"

namespace play {

namespace {

using Challenge = ScoringChallengeData;

constexpr RankSeasons seasons{Challenge::current_season, Challenge::last_season, Challenge::HasReward, 2};
// The last rank that getMyRank found. It stands in while no list is loaded.
constexpr Preference scoringMyRank{"scoringMyRank"};
constexpr Preference waitingScore{"WaitingScoringScore"};    // of runs that wait for the next list to name their season
constexpr Preference totalIsUnsent{"ScoringTotalIsUntold"};  // 1: the server hasn't confirmed the total

std::int64_t Elapsed() { return ServeTimeUpdate::Instance().ServerTime() - Challenge::current_season(); }
// Runs count during the activity time, and the season lasts a multiple of it. With an activity
// time of 100 and a multiple of 2, the season ends at 200. The product is computed in 64 bits so
// that it can't overflow an int.
std::int64_t SeasonLength() { return std::int64_t{Challenge::activityTimeAC()} * Challenge::RewardTimeMultiple(); }

/// The phone may have been asleep all night, so the list and the time left may be outdated.
const Subscription newDay(NewDay::utc, [] {
  if (*Challenge::GetServerData) Challenge::Pull();
});

HornorRankInfo ReadRow(const Json& each) {
  HornorRankInfo row = HornorRankInfo::Read(each);
  row.subscription = "no";  // the challenge's replies don't say
  // A row without a uuid is not taken for the player's own.
  row.IsME = TextIn(each, "uuid") == SecondManager::Instance().localuuid();
  const Json* record = Member(each, "uinfo");
  if (!record) return row;
  row.ReadFacebook(each);
  if (record->is_object()) row.pictureUrl = TextIn(*record, "pictureUrl").value_or("");
  return row;
}

void Upload() {
  const int total = PlayerInfo::MyScoringChallengeScore();
  ScoreRankRequest::UploadScoringChallengeScore(total, [total](ReplyStatus status, const Json&) {
    // The reply comes later, when another run may have raised the total. If 500 was sent and the
    // total is now 700, the mark must stay, because the server has confirmed only 500.
    if (status == ReplyStatus::Success && PlayerInfo::MyScoringChallengeScore() == total) totalIsUnsent.Delete();
  });
}

// For totals that need no upload: the zero of a new season, or what remains once the round is
// over. Runs go through AddToTotal instead, which sets the mark.
void SetTotal(int score) {
  PlayerInfo::MyScoringChallengeScore.Set(score);
  totalIsUnsent.Delete();
}

void AddToTotal(int score) {
  PlayerInfo::MyScoringChallengeScore.Set(ClampToInt(std::int64_t{PlayerInfo::MyScoringChallengeScore()} + score));
  totalIsUnsent.Set(1);
}

/// Without a network, the server's last answer may be days old. The phase or the season that it named may be over.
bool MayBeOfAnotherSeason() {
  const ServeTimeUpdate& server = ServeTimeUpdate::Instance();
  if (Challenge::current_season() == 0) return false;
  if (!server.ServerTimeValid()) return true;
  // The phase is the one at the server's last answer. With an activity time of 100 and a season of
  // 200, an answer at 40 is good until 100, and an answer at 150 until 200.
  const std::int64_t phaseEnd = Challenge::ActivityLeft() >= 0 ? Challenge::activityTimeAC() : SeasonLength();
  return server.LatestNow().unixSeconds() - Challenge::current_season() > phaseEnd;
}

// The result tells the caller that the total has grown and needs an upload.
bool AddWaitingRuns() {
  if (!waitingScore.IsSet()) return false;
  AddToTotal(waitingScore());
  waitingScore.Delete();
  return true;
}

void ReadRows(const Json& rows) {
  Challenge::toprun->clear();
  std::vector<std::string> pictures;
  for (const Json& each : rows) {
    HornorRankInfo row = ReadRow(each);
    // The player's own row stays even with a negative score, because it also carries last season's
    // rank and score, which SavePrize needs.
    if (!row.IsME && row.score < 0) continue;
    pictures.push_back(row.pictureUrl);
    Challenge::toprun->push_back(std::move(row));
  }
  FetchMissingPictures(pictures);
}

/// This happens if the program ended between a run and its result, or if an upload was lost.
bool ServerMissesRuns() {
  const HornorRankInfo* own = RefreshOwnRow(*Challenge::toprun);
  return own && own->score < PlayerInfo::MyScoringChallengeScore() && Challenge::ActivityLeft() >= 0;
}

/// After the round's end the server accepts no runs, not even earlier ones that were played without a network.
void DropLateRuns() {
  const HornorRankInfo* own = RefreshOwnRow(*Challenge::toprun);
  // Without an own row the total stays as it is, but its mark is still cleared, so it no longer
  // counts as unsent.
  SetTotal(own ? own->score : PlayerInfo::MyScoringChallengeScore());
}

void ReadBands(const Json& bands) {
  Challenge::topreward->clear();
  for (const Json& each : bands) {
    const Json* goods = Member(each, "goods");
    if (!goods) continue;
    Challenge::RankReward2& band = Challenge::topreward->emplace_back();
    band.max = NumberIn(each, "rs_ceil").value_or(0);
    band.min = NumberIn(each, "rs_lower").value_or(0);
    band.name = TextIn(each, "name").value_or("");
    for (const Json& good : *goods) {
      const std::optional<int> type = NumberIn(good, "goods_type"), amount = NumberIn(good, "goods_num");
      // If a type occurs twice in a band, the first amount counts.
      if (type && amount && !band.rewardcells.contains(*type)) band.rewardcells[*type] = *amount;
    }
  }
}

/// The prize for a rank.
std::vector<FreeRewardManager::Award> AwardsOf(int rank) {
  Challenge::OrderRankReward();
  // Here max is the better rank, thus the smaller number, and min the worse one. With the bands 1
  // to 1, 2 to 10 and 11 to 50, rank 5 gets the second, the first whose min reaches 5. Unsorted,
  // the band from 11 to 50 could match first. The test of max finds a band without a lower limit,
  // whose min is 0, if the rank equals its max.
  const auto band = std::ranges::find_if(*Challenge::topreward,
                                         [rank](const auto& each) { return each.max == rank || each.min >= rank; });
  return band == Challenge::topreward->end() ? std::vector<FreeRewardManager::Award>() : band->Awards();
}

void SavePrize() {
  const auto unsettled = Challenge::HasReward.For(Challenge::last_season());
  const int rank = Challenge::GetMyLastSeasonRank(), score = Challenge::GetMyLastSeasonScore();
  // When something is still lacking, the season stays unsettled, so a later list can settle it.
  if (unsettled() != 1 || rank < 1 || score == -1 || Challenge::topreward->empty()) return;
  // Cleared so that the next list doesn't add the same prize again.
  unsettled.Set(0);
  Challenge::prizes.Add({SeasonPrize{.place = rank, .score = score, .goods = AwardsOf(rank)}});
}

// Called for its side effect: getMyRank stores the new rank. It must not be called while the list
// is still empty, because it would request the list again and start another of these routines.
Routine UpdateRankOnceListed() {
  const double end = clock.realTime + NetworkRequest::limits.timeLimit;
  co_await Until([end] { return !Challenge::toprun->empty() || clock.realTime >= end; });
  if (!Challenge::toprun->empty()) Challenge::getMyRank();
}

}  // namespace

std::vector<FreeRewardManager::Award> ScoringChallengeData::RankReward2::Awards() const {
  using enum RewardType;
  // The order matters: the server's goods types count from 1, so type 1 is coins and type 5 is
  // scorebooster.
  constexpr RewardType kinds[] = {coins, keys, headstart2000, helmet, scorebooster};
  std::vector<FreeRewardManager::Award> awards;
  RewardType kind = notset;
  for (const auto& [type, amount] : rewardcells) {
    if (type >= 1 && type <= std::ssize(kinds)) kind = kinds[type - 1];
    awards.push_back({kind, amount});
  }
  return awards;
}

// ---- the season

ScoringChallengeData::Status ScoringChallengeData::getCurStatus() {
  // The answer comes later, so the returned status still rests on the time known now.
  ServeTimeUpdate::Instance().RequestServerTime();
  return KnownStatus();
}

ScoringChallengeData::Status ScoringChallengeData::KnownStatus() {
  const PlayerInfo& player = PlayerInfo::Instance();
  if (!ServeTimeUpdate::Instance().ServerTimeValid() || player.amountOfLevel() < minLevel ||
      player.tutorialStep() < TutorialStep::FirstTaskComplete)
    return Status::Hidden;
  // The order of these tests matters. With an activity time of 100 and a season of 200, the status
  // is Running from 1 to 99, or Reward if a prize is stored, then Reward from 101 to 199 and Open
  // from 201. The exact limits 0, 100 and 200 give Hidden.
  if (current_season() == 0 || IsOver()) return Status::Open;
  if (ActivityLeft() < 0 && Elapsed() < SeasonLength()) return Status::Reward;
  if (ActivityLeft() <= 0 || Elapsed() < 1) return Status::Hidden;
  return prizes.IsEmpty() ? Status::Running : Status::Reward;
}

bool ScoringChallengeData::PrizeWaits() {
  // A stored prize may have no goods, if no band covered the rank. It still makes the status
  // Reward, but there is nothing to collect.
  const auto hasGoods = [](const SeasonPrize& prize) { return !prize.goods.empty(); };
  return KnownStatus() == Status::Reward && std::ranges::any_of(prizes(), hasGoods);
}

bool ScoringChallengeData::HasNews() {
  // While the server has no season, the status remains Open, even after the player has looked.
  const bool isUnseen = getCurStatus() == Status::Open && !PlayerInfo::istodayshowchallenge();
  return isUnseen || PrizeWaits();
}

bool ScoringChallengeData::IsOver() { return Elapsed() > SeasonLength(); }
bool ScoringChallengeData::RewardIsUnsettled() {
  // The bands must come from the list of the current season, or the prize would be looked up in
  // outdated ones.
  return HasReward.For(last_season())() == 1 && *listedSeason == current_season() && !topreward->empty();
}
std::int64_t ScoringChallengeData::ActivityLeft() { return activityTimeAC() - Elapsed(); }

std::string ScoringChallengeData::GetRemainTime() {
  if (*left_seconds < 0) return "--";
  // The count runs on the local clock from the moment the list arrived: 600 seconds received at 50
  // are 570 at 80. If the server sent 0, the server's time decides instead.
  return ServerTimeText(*left_seconds == 0 ? ActivityLeft()
                                           : std::int64_t{*left_seconds} + *timestartime - Truncate(clock.realTime));
}

std::string ScoringChallengeData::TimeToPrizes() {
  return ServerTimeText(current_season() + SeasonLength() - ServeTimeUpdate::Instance().Now().unixSeconds());
}

// ---- the list

bool ScoringChallengeData::NeedPullData() {
  constexpr float freshSeconds = 60;
  // While the status is Reward the list is always due, otherwise 60 seconds after the last pull.
  return getCurStatus() == Status::Reward || clock.realTime >= *pullLastTime + freshSeconds;
}

void ScoringChallengeData::Pull() {
  *pullLastTime = static_cast<float>(clock.realTime);
  *GetServerData = false;
  GetScore();
}

// Unlike Pull, this leaves GetServerData alone, so the reply is ignored if a list has already been
// accepted.
void ScoringChallengeData::GetScore() { ScoreRankRequest::RequestScoringChallengeData(PullGlobalListListener); }

void ScoringChallengeData::PullGlobalListListener(ReplyStatus status, const Json& data) {
  if (status != ReplyStatus::Success || *GetServerData) return;
  if (!HasFields(NetworkConnect::Path(RequestCommand::PullScoringChallengeData), data, {"rank_data", "reward"},
                 {"left_seconds", "start_timestamp", "activity_time"}))
    return;
  const Json *rows = Member(data, "rank_data"), *bands = Member(data, "reward");
  const std::optional<int> remaining = NumberIn(data, "left_seconds"), start = NumberIn(data, "start_timestamp"),
                           activity = NumberIn(data, "activity_time");
  // This must come before GetServerData is set, so that an outdated reply doesn't block a newer
  // one.
  if (seasons.IsOutdated(*start)) return;
  *GetServerData = true;
  *timestartime = Truncate(clock.realTime);
  *left_seconds = *remaining;
  // The old total must go before the waiting runs are added below, or they would be lost with it.
  if (seasons.Begin(*start)) SetTotal(0);
  // The multiple and the activity time must be stored before IsOver, which computes the season's
  // length from them.
  RewardTimeMultiple.Set(NumberIn(data, "multiple").value_or(2));
  activityTimeAC.Set(*activity);
  // The season may be over, because the list is old or the next season hasn't begun. The runs then keep waiting.
  const bool hasAdded = !IsOver() && AddWaitingRuns();
  if (!rows->empty()) {
    ReadRows(*rows);
    *listedSeason = *start;
    // A reply without bands leaves the earlier ones in place.
    if (!bands->empty()) ReadBands(*bands);
    // Needs the own row and the bands, so it follows both.
    SavePrize();
  }
  if (*remaining == 0) DropLateRuns();
  else if (hasAdded || ServerMissesRuns()) Upload();
  (*OnList)();
}

void ScoringChallengeData::OrderTopRun() {
  // The local total replaces the listed score, so the rank already includes runs that the server
  // hasn't confirmed.
  if (HornorRankInfo* own = RefreshOwnRow(*toprun)) own->score = PlayerInfo::MyScoringChallengeScore();
  SortBestFirst(*toprun, &HornorRankInfo::score);
}

void ScoringChallengeData::OrderRankReward() {
  // The smallest max, thus the best rank, comes first. The value is widened because the lowest int
  // has no positive counterpart.
  SortBestFirst(*topreward, [](const RankReward2& band) { return -std::int64_t{band.max}; });
}

// ---- the player's runs

void ScoringChallengeData::AddRun(int score) {
  // Once a score waits, later runs join it: 300 waiting and a run of 200 make 500. Otherwise a run
  // counts only until the activity time ends and is dropped after that.
  if (*pullDataInGameOver || waitingScore.IsSet() || MayBeOfAnotherSeason()) {
    waitingScore.Set(ClampToInt(std::int64_t{waitingScore()} + score));
  } else if (ActivityLeft() >= 0) {
    AddToTotal(score);
  }
}

void ScoringChallengeData::SendTotal() {
  *pullDataInGameOver = false;
  ServeTimeUpdate::Instance().RequestServerTime();
  // The total isn't uploaded here, because the listener adds the waiting runs and uploads once the
  // list has named the season.
  if (waitingScore.IsSet()) return Pull();
  if (PlayerInfo::MyScoringChallengeScore() != 0 && ActivityLeft() >= 0) Upload();
}

/// Before the first known season there is no total to send. Besides, its list would end the introduction in the menu,
/// where a finger points to the challenge.
bool ScoringChallengeData::HasUnsentScore() {
  return waitingScore.IsSet() || (totalIsUnsent.IsSet() && current_season() != 0);
}

// ---- the player's row

int ScoringChallengeData::getMyRank() {
  if (toprun->empty()) {
    if (!scoringMyRank.IsSet() && !waitingScore.IsSet()) return 0;
    GetScore();
    CoroutineC::StartCoroutineC(UpdateRankOnceListed());
    // Returns the stored rank at once. The routine updates it when the list arrives.
    return scoringMyRank();
  }
  OrderTopRun();
  const auto own = std::ranges::find_if(*toprun, &HornorRankInfo::IsME);
  if (own == toprun->end()) return 0;
  scoringMyRank.Set(static_cast<int>(own - toprun->begin()) + 1);
  return scoringMyRank();
}

// The -1 for a missing own row makes SavePrize leave the season unsettled.
int ScoringChallengeData::GetMyLastSeasonRank() {
  const HornorRankInfo* own = RefreshOwnRow(*toprun);
  return own ? own->last_season_rank : -1;
}

int ScoringChallengeData::GetMyLastSeasonScore() {
  const HornorRankInfo* own = RefreshOwnRow(*toprun);
  return own ? own->last_season_score : -1;
}

}  // namespace play
