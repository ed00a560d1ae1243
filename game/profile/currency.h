#pragma once

#include "engine/core/enumeration.h"

namespace play {

/// What the player pays with inside the game. Prices in money are texts of the store: kit/PriceChip.
ENUMERATION(Currency, Coins, Keys, EventTokens, CampaignTokens)

}  // namespace play
