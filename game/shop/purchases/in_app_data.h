#pragma once

#include <string>

#include "engine/core/enumeration.h"
#include "engine/core/ordered_map.h"

namespace play {

/// The kind of a product; or the currency of which the player has too little: `Coin`, `Key`, or `charge` for event
/// tokens.
ENUMERATION(InAppDataType, None = 0, Coin, Coin_Key, Symbol, Key, pack, character, charge)

/// A product that is sold for money.
struct InAppProfile {
  int amountOfCoins = 0, amountOfKeys = 0, amountOfHelmets = 0, amountOfHeadstarts = 0, amountOfScoreboosters = 0;
  int amountOfKenzoSymbols = 0;
  bool removeAd = false;
  std::string title = {};  // its id in the store
  std::string description = {}, iconName = {};
  InAppDataType type = InAppDataType::None;
  bool isConsumable = false;
  float priceAmount = 0;
  std::string price = {};  // as buttons show it
  bool validInApp = true;

  static InAppProfile getInAppProfileClone(const InAppProfile& objectToClone);  // not consumable, no priceAmount
};

/// The products by their bill id. What each one grants: purchase_grants.h.
struct InAppData {
  using DataType = InAppDataType;

  static const OrderedMap<int, InAppProfile>& inAppData();  // the bill ids 0 to 21
  /// One of these products, or an offer or pack whose price is in content/Text/Prices. Null: it can't be bought.
  static const InAppProfile* Find(int billId);
  static std::string PriceOf(int billId);  // empty if it has none
};

}  // namespace play
