#pragma once

#include "game/data/prop_type.h"
#include "game/profile/currency.h"

namespace play {

class ProfileValueBase;
enum class PlayerInfoKey : int;

// For stories and tests: these functions change what the player owns, as if the save file had said so. Nothing counts
// as earned or spent.

void SetBalance(Currency currency, int amount);
void SetStock(PropType type, int amount);
ProfileValueBase* FindProfileValue(PlayerInfoKey key);  // null if profiles no longer have it

}  // namespace play
