#pragma once

#include <string>
#include <vector>

#include "game/shop/purchases/in_app_data.h"

namespace play {

/// A shortage: the player has too little for a purchase. The popup that says so is opened with this.
struct InAppManagerPopupData {
  InAppDataType type = InAppDataType::Key;  // Coin, Key, or charge for event tokens
  int cost = 0;
  /// The popups in which the purchase began. They close if the player goes on to the shop.
  std::vector<std::string> openers = {};
  bool onlyInSeason = false;  // the goods are worth nothing after the season

  bool isCoins() const { return type == InAppDataType::Coin; }
  int amount() const;  // how much is missing now
  std::string popupTitle() const;
  std::string popupDescription() const;  // with the amount in a colour of its own
};

/// Tells players that they have too little for a purchase, and where to get more.
struct InAppManager {
  /// Opens "NotEnoughEventCoinsPopup" for `charge`, otherwise "NotEnoughCurencyPopup": for coins if the type is `Coin`,
  /// else for keys. `isPopup`: the purchase began in the popup that is shown.
  static void SetupNativePopup(int cost, bool isPopup, InAppData::DataType type);
  static void SetupNativePopup(const InAppManagerPopupData& shortage);
};

}  // namespace play
