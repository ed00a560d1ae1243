#pragma once

#include <vector>

#include "game/progression/rewards/free_reward_manager.h"

namespace play {

/// What a past season of a ranking has won the player. The server tells only of its last season, so a prize is on disk
/// from the first list that tells of it until the player takes it, however many seasons that are.
struct SeasonPrize {
  RECORD(SeasonPrize, place, score, goods)
  int place = 0;  // in the scoring challenge; the level in the honour ranking
  int score = 0;
  std::vector<FreeRewardManager::Award> goods;  // some places have only their result shown
};

}  // namespace play
