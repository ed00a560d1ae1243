#pragma once

#include <optional>
#include <string_view>

#include "game/data/character_type.h"
#include "game/data/helm_type.h"
#include "game/profile/currency.h"

namespace play {

/// What something costs, according to the tables. PurchaseHandler::IsOnSale says whether it is sold today.
struct Price {
  std::optional<Currency> currency;  // nullopt: not for sale, but given away, or unlocked by a character's own tokens
  int amount = 0;
  std::string_view campaign = {};  // the campaign whose tokens pay for it
};

Price PriceOf(CharacterType type, int outfit = 0);
Price PriceOf(HelmType type);

}  // namespace play
