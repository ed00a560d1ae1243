#pragma once

#include <string>

#include "game/data/character_type.h"
#include "game/data/reward_type.h"

namespace play {

CharacterType CharacterOf(RewardType tokens);  // whom they are collected for; none for every other reward
RewardType TokensOf(CharacterType character);  // notset for one who has no such reward

/// "45 more and Tuva joins you", when so many tokens are still to come; empty if none is missing then.
std::string MissingTokens(CharacterType character, int toCome = 0);

/// False for the tokens of a character whom the player has with all outfits; true for every other reward.
bool IsOfUse(RewardType reward);

}  // namespace play
