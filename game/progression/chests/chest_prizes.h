#pragma once

#include <vector>

#include "game/progression/chests/chests_data.h"

namespace play {

/// What an opened chest has brought. Each prize's `min` is its amount.
struct ChestPrizes {
  ChestType chestType = ChestType::None;
  std::vector<PrizeEntry> entries;

  /// Draws for ShopManager::chestType and pays, and takes the run's chests away in the same save. Of those found in a
  /// run each brings one prize, and the word's golden one as many as it has earned; any other chest brings all of its.
  static ChestPrizes Open();
  void Pay() const;  // once more, for a video
  bool CanBeDoubled() const;
};

/// The run's chests look and open as golden ones: on the days that bring this, once the player has been told so.
bool RunChestsAreSuper();

}  // namespace play
