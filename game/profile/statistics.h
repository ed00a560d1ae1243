#pragma once

#include <array>
#include <string>
#include <string_view>

#include "engine/core/enumeration.h"
#include "engine/core/event.h"

namespace play {

/// What is counted over a player's whole life. Saves store the names.
ENUMERATION(Stat,
  NotSet = 0, Diamond, Goldbar, GoldChainClock, GoldChainDollar, GoldSkull, Headphones, LpBlack, TapeBlack, CoinsFriends,
  AllCoinsJetpack, OwnCharacters, TaskSetCompleted, TaskCompleted, TopRunRank1, TopRunRank2, TopRunRank3, TopRunRank4,
  TopRunRank5, TopRunRank6, TopRunRank7, TopRunRank8, TopRunRank9, TopRunRank10, TopRunRank5orBetter, PickupPowerup,
  PokeFriend, KeysCollected, TopRunRank0, ChestesOpened, TopRunFriendsBeaten, WordyWeekendChallengesCompleted)

/// The player's lifetime counters.
class Statistics {
 public:
  int operator[](Stat stat) const { return values_.at(static_cast<std::size_t>(stat)); }
  void Set(Stat stat, int value);
  void Add(Stat stat, int amount = 1) { Set(stat, (*this)[stat] + amount); }
  void Clear();

  Event<Stat, int> changed;
  bool dirty = false;  // a counter has changed; the profile's save doesn't clear it

  std::string ToString() const;       // PickupPowerup=12;KeysCollected=3
  void Parse(std::string_view text);  // replaces all counters and tells nobody

 private:
  std::array<int, 32> values_{};
};

}  // namespace play
