#pragma once

#include <string>
#include <vector>

#include "standins/server/handlers.h"

namespace play::standin {

/// The rankings. The first three are for the best run of a week, `challenge` for the total of all runs in a season.
ENUMERATION(Leaderboard, allrank, viprank, honour, challenge)

struct Standing {
  std::string player;
  int score = 0;
};
using Standings = std::vector<Standing>;

/// All players and rivals with a score in this season so far, the best first. No two rivals have the same score.
Standings StandingsOf(const Request& request, Leaderboard leaderboard, std::int64_t season);
int RankIn(const Standings& standings, const std::string& player);   // from 1; 0: not in the list
int ScoreIn(const Standings& standings, const std::string& player);  // 0: not in the list

/// Stores the score, unless a higher one is stored already: requests can overtake each other.
void SubmitScore(const Request& request, Leaderboard leaderboard, std::int64_t season, const std::string& player,
                 int score);

}  // namespace play::standin
