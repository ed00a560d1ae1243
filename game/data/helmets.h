#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/date_time.h"
#include "engine/core/ordered_map.h"
#include "game/data/helm_type.h"
#include "game/data/quality.h"

namespace play {

enum class LanguageKey : int;

/// How a board is obtained: bought for coins or keys, owned from the start, or granted by the feature named.
ENUMERATION(HelmUnlockType,
  alwaysUnlocked = 0, free, coins, hiddenUntillUnlocked, keys, collect, pay, sign, battlepass, superRunner)

/// The boards (called helmets in saves and tables): content/Text/Helm, and how they are shown, content/Text/HelmOrder.
struct Helmets {
  using UnlockType = HelmUnlockType;

  class Helm {
   public:
    LanguageKey name{};
    std::string helmModelName;
    int price = 0;
    UnlockType unlockType = UnlockType::alwaysUnlocked;
    int level = 0;  // of the player, to buy it
    LanguageKey description{};
    // While it is active:
    bool useMagent = false;      // it attracts coins
    bool useSuperShoes = false;  // the runner jumps higher
    bool sleep = false;          // the runner stays low
    bool speed = false;          // it is faster
    bool effect = false;
    bool hasOnlineSettings = false;  // on offer only during its season
    DateTime defaultExpirationDate, defaultStartDate;
    std::string BattlePassSeason;  // empty: none
    Quality qualityType = Quality::None;

    /// What it adds to the score multiplier: nothing outside its season.
    int useMutiplier() const;  // season_multipliers.cpp
    void SetUseMutiplier(int bonus) { useMutiplier_ = bonus; }

    static Helm Parse(std::string_view json);
    static std::string ToJson(const Helm& helm);

   private:
    template <class Row, class Visitor> static void VisitMembers(Row& row, Visitor& visit);
    int useMutiplier_ = 0;
  };

  static const OrderedMap<HelmType, Helm>& helmData();
  static const std::vector<HelmType>& helmOrder();

  /// False without a table or when it names a board that doesn't exist or twice, which is logged; JsonError for a
  /// faulty row.
  static bool Load();
  static bool Save();  // for the tables' authors
};

}  // namespace play
