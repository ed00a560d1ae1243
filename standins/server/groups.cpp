// The season's ranking, called "honour" here, and the scoring challenge. Both list a small group, with the result of
// the last season and the rewards.
#include <set>

#include "engine/core/text.h"
#include "standins/server/scores.h"
#include "standins/server/users.h"

namespace play::standin {

namespace {

/// The group of the player who asks: that player, others who have a score, and rivals of every strength to fill it up.
/// The best come first.
Standings GroupOf(const Request& request, Leaderboard leaderboard, std::int64_t season, const std::string& asker) {
  const std::vector<Rival>& rivals = request.tables.rivals;
  const auto size = static_cast<std::size_t>(leaderboard == Leaderboard::honour ? request.tables.honour.group
                                                                                : request.tables.challenge.group);
  Standings standings = StandingsOf(request, leaderboard, season);
  if (!RankIn(standings, asker)) standings.push_back({asker, 0});

  std::set<std::string> members{asker};
  for (const Standing& standing : standings)
    if (!FindRival(request, standing.player) && members.size() < size / 2) members.insert(standing.player);
  // Rivals are picked at equal distances in the table, and different ones each season. Players replace the weakest.
  const std::size_t seats = size - 1, shift = static_cast<std::size_t>(season) * seats % rivals.size();
  for (std::size_t seat = 0; seat < seats && members.size() < size; ++seat)
    members.insert(RivalId(request, rivals[(seat * rivals.size() + shift) / seats]));

  std::erase_if(standings, [&](const Standing& standing) { return !members.contains(standing.player); });
  return standings;
}

/// The number of the band that a score reaches: 2 is the best, since band 1 is only for the champion.
int HonourLevel(const Tables& tables, int score) {
  const std::vector<Band>& bands = tables.honour.bands;
  const auto band = std::find_if(bands.begin() + 1, bands.end(), [&](const Band& each) { return score >= each.lower; });
  return static_cast<int>(band - bands.begin()) + 1;
}

std::string PushedRecordKey(Leaderboard leaderboard) { return "uinfo " + ToString(leaderboard); }

/// A row's "uinfo": what the player sent with the last score, but with the current name. For a rival, and before the
/// first score, it is made from the user's texts.
Json RecordOf(const Request& request, Leaderboard leaderboard, const Standing& standing) {
  static constexpr std::pair<const char*, std::string_view> textKeys[] = {
      {"playerName", "playerName"}, {"playerLvl", "playerLevel"}, {"subscription", "subscription"},
      {"country", "countryCode"},   {"pictureUrl", "pictureUrl"},
  };
  Json record = StoredDocument(request, standing.player, PushedRecordKey(leaderboard)).value_or(Json::object());
  const std::string user = PublicUser(request, standing.player);
  for (const auto& [member, key] : textKeys) {
    const std::optional<std::string> text = StoredText(request, user, key);
    if (text && (key == "playerName" || !record.contains(member))) record[member] = *text;
  }
  if (const Rival* rival = FindRival(request, standing.player)) record["headiconID"] = ToString(rival->avatar);
  if (leaderboard == Leaderboard::honour) record["hornorlevel"] = ToString(HonourLevel(request.tables, standing.score));
  return record;
}

Json RowOf(const Request& request, Leaderboard leaderboard, const Standing& standing) {
  Json row{{"uuid", standing.player}, {"uinfo", RecordOf(request, leaderboard, standing)}, {"score", standing.score}};
  if (const std::string id = FacebookIdOf(request, standing.player); !id.empty()) row["facebookID"] = id;
  return row;
}

/// The "rank_data" for the player of the form's "uid".
Json RowsOf(const Request& request, Leaderboard leaderboard, std::int64_t season) {
  const std::string asker = PlayerOf(request, request.form.Text("uid"));
  const Standings lastSeason = StandingsOf(request, leaderboard, season - 1);
  const Standings lastGroup = GroupOf(request, leaderboard, season - 1, asker);
  Json rows = Json::array();
  for (const Standing& standing : GroupOf(request, leaderboard, season, asker)) {
    const int lastScore = ScoreIn(lastSeason, standing.player);
    const int lastRank = lastScore > 0 ? RankIn(lastGroup, standing.player) : 0;
    Json& row = rows.emplace_back(RowOf(request, leaderboard, standing));
    row["last_season_score"] = lastScore;
    if (leaderboard == Leaderboard::honour) row["is_last_champion"] = lastRank == 1 ? 1 : 0;
    else row["last_season_rank"] = lastRank > 0 ? lastRank : -1;
  }
  return rows;
}

Json RewardsOf(const std::vector<Band>& bands) {
  static constexpr std::string_view kinds[] = {"coins", "keys", "headStarts", "boards", "scoreBoosters"};
  Json rewards = Json::array();
  for (const Band& band : bands) {
    Json goods = Json::array();
    for (const auto& [kind, amount] : band.goods)
      goods.push_back({{"goods_type", GoodsNumber(kind, kinds)}, {"goods_num", amount}});
    rewards.push_back({{"name", band.name}, {"rs_ceil", band.ceil}, {"rs_lower", band.lower}, {"goods", goods}});
  }
  return rewards;
}

/// Stores the form's "score" and "uinfo", and returns the player.
std::string StorePush(const Request& request, Leaderboard leaderboard, std::int64_t season) {
  const std::string player = PlayerOf(request, request.form.Text("uid"));
  StoreDocument(request, player, PushedRecordKey(leaderboard), request.form.Text("uinfo"));
  SubmitScore(request, leaderboard, season, player, request.form.Number("score"));
  return player;
}

Seconds ActivityRemaining(const Challenge& challenge, Seconds now) {
  const Seconds start = challenge.seasons.StartOf(challenge.seasons.PeriodAt(now));
  return start + challenge.activeDays * day - now;
}

}  // namespace

// ---- honour

Json PullHonour(const Request& request) {
  constexpr int seasonsOfAYear = 52;  // players see the season's number, so it starts again at 1
  const std::int64_t week = weeks.PeriodAt(request.now);
  return Success({{"rank_data", RowsOf(request, Leaderboard::honour, week)},
                  {"reward", RewardsOf(request.tables.honour.bands)},
                  {"left_seconds", weeks.EndOf(week) - request.now},
                  {"current_season", week % seasonsOfAYear + 1}});
}

Json PushHonour(const Request& request) {
  const std::int64_t week = weeks.PeriodAt(request.now);
  const std::string player = StorePush(request, Leaderboard::honour, week);
  // The game sends no score of its own for the week's lists, so this one counts there, too.
  const int score = request.form.Number("score");
  SubmitScore(request, Leaderboard::allrank, week, player, score);
  const bool vip = Json::parse(request.form.Text("uinfo"))["subscription"] == "yes";
  if (vip) SubmitScore(request, Leaderboard::viprank, week, player, score);
  return Success();
}

Json HonourFriends(const Request& request) {
  const std::vector<std::string> ids = request.form.List("fb_id");
  Json rows = Json::array();
  for (const Standing& standing : StandingsOf(request, Leaderboard::honour, weeks.PeriodAt(request.now))) {
    const std::string id = FacebookIdOf(request, standing.player);
    if (!id.empty() && std::ranges::count(ids, id) > 0) rows.push_back(RowOf(request, Leaderboard::honour, standing));
  }
  return Success(rows);
}

// ---- the scoring challenge

Json PullChallenge(const Request& request) {
  const Challenge& challenge = request.tables.challenge;
  const std::int64_t season = challenge.seasons.PeriodAt(request.now);
  return Success({{"rank_data", RowsOf(request, Leaderboard::challenge, season)},
                  {"reward", RewardsOf(challenge.bands)},
                  {"left_seconds", std::max<Seconds>(ActivityRemaining(challenge, request.now), 0)},
                  {"start_timestamp", challenge.seasons.StartOf(season)},
                  {"multiple", challenge.seasons.days / challenge.activeDays},
                  {"activity_time", challenge.activeDays * day}});
}

Json PushChallenge(const Request& request) {
  const Challenge& challenge = request.tables.challenge;
  if (ActivityRemaining(challenge, request.now) < 0) throw Refusal("the season's runs are over");
  StorePush(request, Leaderboard::challenge, challenge.seasons.PeriodAt(request.now));
  return Success();
}

}  // namespace play::standin
