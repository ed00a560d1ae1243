#pragma once

#include "engine/core/enumeration.h"

namespace play {

/// What the player pays with inside the game. Prices in real money come from the store as text (kit/PriceChip).
ENUMERATION(Currency, Coins, Keys, EventTokens, CampaignTokens)

}  // namespace play
