#pragma once

#include "game/progression/chests/chests_data.h"

namespace play {

/// The shop's waiting times, and what it hands to the popups that it opens.
struct ShopManager {
  static ShopManager& Instance();

  ChestType chestType = ChestType::Normal;  // that "Box_Open" opens next
  int barIndex = 0;                         // the shop's part that is shown first: 0 its top, 1 coins, 2 keys, 3 chests
  bool LetterGoldChest = false;             // that one is the reward for the day's word
  bool IsCoolingDownOver_Free() const { return false; }  // the free chest can be opened
};

}  // namespace play
