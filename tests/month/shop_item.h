#pragma once

#include <climits>
#include <string>

#include "game/shop/purchases/price_tag.h"

namespace play {

/// A runner or a board that the player doesn't own yet, and may buy at the current level.
struct ShopItem {
  std::string name;  // empty: there is none
  int price = INT_MAX;
  bool isBoard = false;
};
ShopItem CheapestItem(Currency currency);

}  // namespace play
