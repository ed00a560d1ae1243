#pragma once

#include <string>
#include <string_view>

#include "engine/core/enum_array.h"
#include "engine/core/enumeration.h"
#include "engine/core/event.h"

namespace play {

/// Lifetime counters. The save file stores them by name, so don't rename them.
ENUMERATION(Stat,
  NotSet = 0, Diamond, Goldbar, GoldChainClock, GoldChainDollar, GoldSkull, Headphones, LpBlack, TapeBlack,
  CoinsFriends, AllCoinsJetpack, OwnCharacters, TaskSetCompleted, TaskCompleted, TopRunRank1, TopRunRank2, TopRunRank3,
  TopRunRank4, TopRunRank5, TopRunRank6, TopRunRank7, TopRunRank8, TopRunRank9, TopRunRank10, TopRunRank5orBetter,
  PickupPowerup, PokeFriend, KeysCollected, TopRunRank0, ChestesOpened, TopRunFriendsBeaten,
  WordyWeekendChallengesCompleted)

/// Temporary counters, which are never saved.
ENUMERATION(TempStat, CurrentCoinsJetpack = 0, CurrentTaskSetOneRun, CurrentTimeActiveSnickers, CurrentScoreNoCoins)

/// The player's lifetime counters.
class Statistics {
 public:
  int operator[](Stat stat) const { return counters_[stat].value; }
  void Set(Stat stat, int value);
  void Add(Stat stat, int amount = 1) { Set(stat, (*this)[stat] + amount); }
  void Clear();
  void Copy(const Statistics& source);  // its counters, not its listeners

  // By the counter's name, ignoring case. Throws std::invalid_argument if there is no such counter.
  int operator[](std::string_view name) const { return (*this)[StatOf(name)]; }
  void Set(std::string_view name, int value) { Set(StatOf(name), value); }

  int operator[](TempStat stat) const { return temporary_[stat]; }
  void Set(TempStat stat, int value);

  /// Raised with the new value whenever this counter changes:
  ///   stats.OnChanged(Stat::KeysCollected).Add(this, &Badge::Show);
  Event<Stat, int>& OnChanged(Stat stat) { return counters_[stat].changed; }
  bool dirty = false;    // a counter has changed; the profile's save doesn't clear it
  bool changed = false;  // a lifetime counter has changed since the last save

  std::string ToString() const;       // PickupPowerup=12;KeysCollected=3
  void Parse(std::string_view text);  // replaces all lifetime counters without raising events

 private:
  struct Counter {
    int value = 0;
    Event<Stat, int> changed;
  };
  static Stat StatOf(std::string_view name);

  EnumArray<Stat, Counter> counters_;
  EnumArray<TempStat, int> temporary_;
};

}  // namespace play
