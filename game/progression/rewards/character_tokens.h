#pragma once

#include <string>

#include "game/data/character_type.h"
#include "game/data/reward_type.h"

namespace play {

CharacterType CharacterOf(RewardType tokens);  // the character that these tokens unlock; `none` for any other reward
RewardType TokensOf(CharacterType character);  // `notset` if no reward has tokens of this character

/// Returns a text such as "45 more and Tuva joins you", or an empty one if no tokens are missing. `toCome`: tokens that
/// the player is about to get, and that no longer count as missing.
std::string MissingTokensText(CharacterType character, int toCome = 0);

/// Returns false only for tokens of a character that the player already has, together with all its outfits.
bool IsOfUse(RewardType reward);

}  // namespace play
