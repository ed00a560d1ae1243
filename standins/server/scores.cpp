#include "standins/server/scores.h"

#include "engine/core/random.h"
#include "standins/server/users.h"

namespace play::standin {

namespace {

/// A rival's score depends only on the season and the hour. Each rival has good and bad seasons, and plays at intervals
/// of its own, so that rivals overtake each other.
int RivalScore(const Request& request, Leaderboard leaderboard, std::int64_t season, int index) {
  const Tables& tables = request.tables;
  const bool total = leaderboard == Leaderboard::challenge;
  const Schedule& schedule = total ? tables.challenge.seasons : weeks;
  const Seconds hours = (total ? tables.challenge.activeDays : schedule.days) * day / hour;
  const Seconds elapsed = std::clamp<Seconds>((request.now - schedule.StartOf(season)) / hour, 0, hours);

  Random generator(static_cast<std::uint64_t>(season * 1000 + index));
  const double seasonForm = 0.8 + 0.4 * generator.UnitBelow();
  const int interval = generator.From(5).UpTo(24), offset = generator.Below(interval);  // hours
  const Seconds lastPlayed = std::max<Seconds>(elapsed - (elapsed + offset) % interval, 0);
  const double progress = static_cast<double>(lastPlayed) / static_cast<double>(hours);

  // A total grows steadily; a best run comes early and is then hard to beat. Neither begins at 0, so no list is empty.
  const double fraction = total ? tables.challenge.runs * (0.05 + 0.95 * progress) : 0.35 + 0.65 * std::sqrt(progress);
  const int score = static_cast<int>(tables.rivals[static_cast<std::size_t>(index)].best * seasonForm * fraction);
  const int count = static_cast<int>(tables.rivals.size());
  return score - score % count + count - index;  // each rival has a remainder of its own, so no two scores are equal
}

}  // namespace

Standings StandingsOf(const Request& request, Leaderboard leaderboard, std::int64_t season) {
  Standings standings;
  for (int index = 0; const Rival& rival : request.tables.rivals) {
    const int score = RivalScore(request, leaderboard, season, index++);
    if (leaderboard != Leaderboard::viprank || rival.vip) standings.push_back({RivalId(request, rival), score});
  }
  for (const Database::Row& row :
       request.database.Rows("SELECT player, score FROM scores WHERE board = ? AND season = ? ORDER BY player",
                             {ToString(leaderboard), season}))
    standings.push_back({row[0], std::stoi(row[1])});
  std::ranges::stable_sort(standings, std::greater(), &Standing::score);
  return standings;
}

int RankIn(const Standings& standings, const std::string& player) {
  const auto found = std::ranges::find(standings, player, &Standing::player);
  return found == standings.end() ? 0 : static_cast<int>(found - standings.begin()) + 1;
}

int ScoreIn(const Standings& standings, const std::string& player) {
  const auto found = std::ranges::find(standings, player, &Standing::player);
  return found == standings.end() ? 0 : found->score;
}

void SubmitScore(const Request& request, Leaderboard leaderboard, std::int64_t season, const std::string& player,
                 int score) {
  if (score < 0) throw Refusal("score is below 0");
  if (score == 0) return;
  request.database.Run(
      "INSERT INTO scores VALUES (?, ?, ?, ?) ON CONFLICT DO UPDATE SET score = max(score, excluded.score)",
      {ToString(leaderboard), season, player, score});
}

}  // namespace play::standin
