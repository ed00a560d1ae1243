#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/ordered_map.h"
#include "game/data/prop_type.h"

namespace play {

enum class LanguageKey : int;

/// One kind of power-up or consumable.
struct Upgrade {
  LanguageKey name{};  // may have a slot for the value of the tier
  LanguageKey nameTwoLines{};
  LanguageKey description{};
  LanguageKey mysteryBoxDescription{};
  int numberOfTiers = 0;
  std::vector<float> durations;  // in seconds, by tier; of the score booster its bonus
  float speed = 0;               // of a head start's flight
  float landSpeed = 0;           // the part of the speed ramp that a head start skips
  int spawnProbability = 0;      // of its pickup, against the others'
  int minimumMeters = 0;         // between two such pickups
  int coinmagnetRange = 0;
  std::vector<int> pricesRaw;    // in coins, by tier
  int levelPriceMultiplyer = 0;  // added to the price for each story mission set that is done
  std::string iconName;
  int weight = 0;

  int getPrice(int tier) const;  // -1 when it isn't for sale (upgrade_prices.cpp)
  LanguageKey GetName() const;   // the name on two lines where there is one

  /// Text that is no object gives an empty row; JsonError for a faulty one.
  static Upgrade Parse(std::string_view json);
  static std::string ToJson(const Upgrade& row);
};

/// The power-ups and consumables: content/Text/Upgrades.
struct Upgrades {
  static const OrderedMap<PropType, Upgrade>& upgrades();

  static void LoadFile();  // JsonError without a table and for a faulty one
  static bool Save();      // for the table's authors
};

}  // namespace play
