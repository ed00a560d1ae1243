#pragma once

#include <string>
#include <vector>

#include "standins/server/answers.h"

namespace play::standin {

/// The rankings. The first three count the best run of a week, the last the total of a challenge season.
ENUMERATION(Board, allrank, viprank, honour, challenge)

struct Standing {
  std::string player;
  int score = 0;
};
using Standings = std::vector<Standing>;

/// The players and rivals who have a score in that season by now, the best first. No two rivals have the same score.
Standings StandingsOf(const Request& request, Board board, std::int64_t season);
int PlaceIn(const Standings& standings, const std::string& player);  // from 1; 0: none
int ScoreIn(const Standings& standings, const std::string& player);  // 0: none

/// Keeps the higher of this score and the stored one, since pushes can overtake each other.
void Enter(const Request& request, Board board, std::int64_t season, const std::string& player, int score);

}  // namespace play::standin
