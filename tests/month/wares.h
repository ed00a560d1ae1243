#pragma once

#include <climits>
#include <string>

#include "game/shop/purchases/price_tag.h"

namespace play {

/// A runner or a board that the player doesn't own yet, and may buy at the present level.
struct Ware {
  std::string name;  // empty: there is none
  int price = INT_MAX;
  bool isBoard = false;
};
Ware CheapestWare(Currency currency);

}  // namespace play
