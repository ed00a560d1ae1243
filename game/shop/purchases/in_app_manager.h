#pragma once

#include <string>
#include <vector>

#include "game/shop/purchases/in_app_data.h"

namespace play {

/// A shortage, as its popup is opened with it.
struct InAppManagerPopupData {
  InAppDataType type = InAppDataType::Key;  // Coin, Key, or charge for event tokens
  int cost = 0;
  std::vector<std::string> openers = {};  // the popups that the purchase began in; they close on the way to the shop
  bool onlyInSeason = false;              // what was to be bought is worth nothing after the season

  bool isCoins() const { return type == InAppDataType::Coin; }
  int amount() const;  // that is missing now
  std::string popupTitle() const;
  std::string popupDescription() const;  // with the amount in a colour of its own
};

/// Tells the player that he has too little for a purchase, and where there is more.
struct InAppManager {
  /// Opens "NotEnoughEventCoinsPopup" for `charge`, else "NotEnoughCurencyPopup": for coins, or with any other type for
  /// keys. isPopup: the purchase began in the popup that is on show.
  static void SetupNativePopup(int cost, bool isPopup, InAppData::DataType type);
  static void SetupNativePopup(const InAppManagerPopupData& shortage);
};

}  // namespace play
