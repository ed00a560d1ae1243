#pragma once

#include <vector>

#include "game/progression/chests/chests_data.h"

namespace play {

/// The prizes of an opened chest. The amount of a prize is its `min`.
struct ChestPrizes {
  ChestType chestType = ChestType::None;
  std::vector<PrizeEntry> entries;

  /// Picks the prizes of ShopManager::chestType and pays them. The chests found in the run are removed in the same
  /// save. Each of them brings one prize. The golden chest for the day's word brings as many prizes as the player has
  /// earned, and any other chest brings all of its prizes.
  static ChestPrizes Open();
  void Pay() const;  // called again after a video, to double the prizes
  bool CanBeDoubled() const;
};

/// Whether chests found in runs are golden ones. They are on certain days, once the day's popup has been shown.
bool RunChestsAreSuper();

}  // namespace play
