#pragma once

#include "game/data/prop_type.h"
#include "game/profile/currency.h"

namespace play {

class KeptBase;
enum class PlayerInfoKey : int;

// What the player owns, changed as if his save said so: nothing counts as earned or spent. For stories and tests; the
// game gives and takes.

void SetBalance(Currency currency, int amount);
void SetStock(PropType type, int amount);
KeptBase* FindKept(PlayerInfoKey key);  // null when no profile keeps it any more

}  // namespace play
