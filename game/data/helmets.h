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

/// How the player gets a board: from the start, for coins or keys, or from the feature that the name says.
ENUMERATION(HelmUnlockType,
  alwaysUnlocked = 0, free, coins, hiddenUntillUnlocked, keys, collect, pay, sign, battlepass, superRunner)

/// The boards (called helmets in saves and tables), from content/Text/Helm. Their order on the screen is in
/// content/Text/HelmOrder.
struct Helmets {
  using UnlockType = HelmUnlockType;

  class Helm {
   public:
    LanguageKey name{};
    std::string helmModelName;
    int price = 0;
    UnlockType unlockType = UnlockType::alwaysUnlocked;
    int level = 0;  // the player needs this level to buy it
    LanguageKey description{};
    // What it does during a ride:
    bool useMagent = false;          // the board attracts coins
    bool useSuperShoes = false;      // the runner jumps higher
    bool sleep = false;              // the runner stays low
    bool speed = false;              // the runner is faster
    bool effect = false;             // shown on the boards' screen, but changes nothing
    bool hasOnlineSettings = false;  // only available during its season
    DateTime defaultExpirationDate, defaultStartDate;
    std::string BattlePassSeason;  // empty: it belongs to no season
    Quality qualityType = Quality::None;

    /// What the board adds to the score multiplier: nothing outside its season.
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

  /// Returns false if a table is missing, or if it names an unknown board or the same board twice; the log says which.
  /// Throws JsonError for a faulty row.
  static bool Load();
  static bool Save();  // for the tables' authors
};

}  // namespace play
