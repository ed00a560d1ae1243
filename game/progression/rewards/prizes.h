#pragma once

#include <string>

#include "game/data/reward_type.h"
#include "game/progression/chests/chests_data.h"

namespace play {

// Chests name their prizes by PrizeEntryType, everything else by RewardType.
RewardType RewardTypeOf(PrizeEntryType prize);
const PrizeEntryTemplate* PrizeTemplateOf(RewardType type);  // null for what no chest can hold

int ExperienceIn(RewardType type, int amount);  // points; 0 for all but the three boxes
int ScoreBoosterValue();                        // what one adds to the multiplier at the player's tier
std::string NoteOn(RewardType type);            // on its picture: "+5" for a score booster, else nothing
std::string NameOf(RewardType type);            // "Score Booster +5"; empty for the season's board, runner and points

}  // namespace play
