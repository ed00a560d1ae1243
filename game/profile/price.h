#pragma once

#include <optional>
#include <string_view>

#include "game/data/character_type.h"
#include "game/data/helm_type.h"
#include "game/profile/currency.h"

namespace play {

/// What something costs, by the tables. Whether it is sold today is for the seller to know: PurchaseHandler::IsOnSale.
struct Price {
  std::optional<Currency> currency;  // none: it isn't for sale, but given, or unlocked by a character's own tokens
  int amount = 0;
  std::string_view campaign = {};  // whose tokens pay
};

Price PriceOf(CharacterType type, int outfit = 0);
Price PriceOf(HelmType type);

}  // namespace play
