#pragma once

#include <vector>

#include "game/progression/rewards/free_reward_manager.h"

namespace play {

/// A prize that the player has won in a past season of a ranking. The server reports only the season before the current
/// one. So the device stores each prize from the first list that reports it until the player collects it.
struct SeasonPrize {
  RECORD(SeasonPrize, place, score, goods)
  int place = 0;  // the rank in the scoring challenge, or the level in the honour ranking
  int score = 0;
  std::vector<FreeRewardManager::Award> goods;  // empty for a rank that wins nothing: then only the result is shown
};

}  // namespace play
