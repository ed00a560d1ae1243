#pragma once

#include <string>

#include "game/data/reward_type.h"
#include "game/progression/chests/chests_data.h"

namespace play {

// In chests, the kind of a prize is a PrizeEntryType. Everywhere else it is a RewardType.
RewardType RewardTypeOf(PrizeEntryType prize);
const PrizeEntryTemplate* PrizeTemplateOf(RewardType type);  // null if no chest can contain it

int ExperienceIn(RewardType type, int amount);  // in points; 0 for anything but the three boxes of experience
int ScoreBoosterValue();                        // what a score booster adds to the multiplier at the player's tier
std::string RewardCaption(RewardType type);     // the text on the reward's picture: "+5" for a score booster, or empty
std::string NameOf(RewardType type);            // "Score Booster +5"; empty for the season's board, runner and points

}  // namespace play
