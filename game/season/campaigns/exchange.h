#pragma once

#include <span>
#include <string>

#include "game/data/reward_type.h"
#include "game/season/campaigns/collect_upgrade_manager.h"

namespace play {

/// One of the seven things that the player can buy with a collection's tokens.
struct Exchange {
  using Collect = CollectUpgradeManager::Collect;

  RewardType goods;  // `bp_role` and `bp_helmet` stand for the collection's character and board
  int amount;
  int price;  // in tokens; 0: the character's or board's own price
  LanguageKey nameKey;
  std::string_view event = {};  // its name in the reports

  static std::span<const Exchange> All();
  static int InCoins(int tokens);  // how many coins this many tokens bring

  int PriceIn(const Collect& collect) const;
  const std::string& name(const Collect& collect) const;
  bool IsOwned(const Collect& collect) const;  // the player has the runner or board; for a runner's tokens: that runner
  /// Takes the tokens, gives the goods and shows them. If the player has too few tokens, only says so.
  void Buy(const Collect& collect) const;
};

}  // namespace play
