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
  LanguageKey name{};  // may have a {0}, for the value of the tier
  LanguageKey nameTwoLines{};
  LanguageKey description{};
  LanguageKey mysteryBoxDescription{};
  int numberOfTiers = 0;
  std::vector<float> durations;  // by tier, in seconds; for the score booster, its bonus
  float speed = 0;               // how fast a head start flies
  float landSpeed = 0;           // the fraction of the run's acceleration that a head start skips
  int spawnProbability = 0;      // how often it is found, compared with the others
  int minimumMeters = 0;         // at least this far between two such pickups
  int coinmagnetRange = 0;
  std::vector<int> pricesRaw;    // in coins, by tier
  int levelPriceMultiplyer = 0;  // added to the price for each completed set of the missions that are played once
  std::string iconName;
  int weight = 0;

  int getPrice(int tier) const;  // -1 if it isn't for sale (upgrade_prices.cpp)
  LanguageKey GetName() const;   // `nameTwoLines` if it has a text, otherwise `name`

  /// Returns an empty row if `json` isn't an object. Throws JsonError if the row is faulty.
  static Upgrade Parse(std::string_view json);
  static std::string ToJson(const Upgrade& row);
};

/// The power-ups and consumables: content/Text/Upgrades.
struct Upgrades {
  static const OrderedMap<PropType, Upgrade>& upgrades();

  static void LoadFile();  // throws JsonError if the table is missing or faulty
  static bool Save();      // for the table's authors
};

}  // namespace play
