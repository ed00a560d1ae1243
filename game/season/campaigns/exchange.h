#pragma once

#include <span>
#include <string>

#include "game/data/reward_type.h"
#include "game/season/campaigns/collect_upgrade_manager.h"

namespace play {

/// One of the seven things that a collection's tokens are swapped for.
struct Exchange {
  using Collect = CollectUpgradeManager::Collect;

  RewardType goods;  // `bp_role` and `bp_helmet` stand for the collection's character and board
  int amount;
  int price;  // 0: what the character or the board costs anyway
  LanguageKey nameKey;
  std::string_view event = {};  // how the reward popup reports it

  static std::span<const Exchange> All();
  static int InCoins(int tokens);  // what so many tokens bring

  int PriceIn(const Collect& collect) const;
  const std::string& name(const Collect& collect) const;
  bool IsOwned(const Collect& collect) const;  // for tokens: their runner is, who needs no more of them
  /// Takes the tokens, gives the goods and shows them; or tells the player that he has too few.
  void Make(const Collect& collect) const;
};

}  // namespace play
