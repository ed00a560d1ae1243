// The week's lists of the world, of VIPs and of friends. Each is an object with its members in the order of rank.
#include "standins/server/scores.h"
#include "standins/server/users.h"

namespace play::standin {

namespace {

constexpr int defaultCount = 100;  // rows, if the form has no "num"

/// This week's standings in the form's list. The form's "date" is ignored: the game may have been running since last
/// week.
Standings WeekOf(const Request& request) {
  const Leaderboard leaderboard = request.form.Text("rank_tag") == "2" ? Leaderboard::viprank : Leaderboard::allrank;
  return StandingsOf(request, leaderboard, weeks.PeriodAt(request.now));
}

Standings InRequestedOrder(const Request& request, Standings standings) {
  const bool ascending = request.form.Number("order") == 2;
  if (ascending) std::ranges::reverse(standings);
  return standings;
}

/// Adds a player's row: the profile document and the score. The row of the player who asks has the form's "user_id".
Json& AddRow(const Request& request, Json& rows, const Standing& standing) {
  const std::string& asker = request.form.Text("user_id");
  const std::string user = standing.player == PlayerOf(request, asker) ? asker : PublicUser(request, standing.player);
  std::optional<Json> profile = StoredDocument(request, user, profileDocument);
  if (!profile) profile = StoredDocument(request, standing.player, profileDocument);
  Json& row = rows[user] = profile.value_or(Json::object());
  row["score"] = standing.score;
  return row;
}

}  // namespace

Json TopList(const Request& request) {
  Json rows = Json::object();
  const int count = request.form.Number("num", defaultCount);
  for (const Standing& standing : InRequestedOrder(request, WeekOf(request)))
    if (std::ssize(rows) < count) AddRow(request, rows, standing);
  return Success(rows);
}

Json ListBetweenScores(const Request& request) {
  const Form& form = request.form;
  const int count = form.Number("num", defaultCount);
  const int minScore = form.Number("start_score"), maxScore = form.Number("end_score", std::numeric_limits<int>::max());
  const Standings week = WeekOf(request);
  Json rows = Json::object();
  for (const Standing& standing : InRequestedOrder(request, week))
    if (standing.score >= minScore && standing.score <= maxScore && std::ssize(rows) < count)
      AddRow(request, rows, standing)["level"] = RankIn(week, standing.player);
  return Success(rows);
}

Json FriendsList(const Request& request) {
  std::map<std::string, std::string> friends;  // ids in the social network, by player
  for (const std::string& id : request.form.List("fb_id"))
    if (const std::optional<std::string> player = PlayerWithFacebookId(request, id)) friends[*player] = id;

  Json rows = Json::object();
  for (const Standing& standing : InRequestedOrder(request, WeekOf(request)))
    if (const auto ranked = friends.extract(standing.player))
      AddRow(request, rows, standing)["facebookID"] = ranked.mapped();
  for (const auto& [player, id] : friends) rows[PublicUser(request, player)] = false;
  return Success(rows);
}

Json RemoveFromList(const Request& request) {
  const std::optional<Leaderboard> leaderboard = FromName<Leaderboard>(request.form.Text("rank_key"));
  if (leaderboard != Leaderboard::allrank && leaderboard != Leaderboard::viprank) throw Refusal("rank_key is unknown");
  request.database.Run("DELETE FROM scores WHERE board = ? AND season = ? AND player = ?",
                       {ToString(*leaderboard), weeks.PeriodAt(request.now), PlayerOf(request, OwnUser(request))});
  return Success();
}

}  // namespace play::standin
