#pragma once

#include <functional>
#include <string_view>

#include "engine/core/event.h"
#include "engine/core/global.h"
#include "game/data/character_type.h"
#include "game/data/helm_type.h"
#include "game/data/prop_type.h"
#include "game/profile/price.h"
#include "game/progression/chests/chests_data.h"
#include "game/shop/purchases/price_tag.h"

namespace play {

/// Whoever asks for a purchase. Exactly one of the two is called, before the request returns.
class IPurchaseHandler {
 public:
  virtual void PurchaseFailure() {}
  virtual void PurchaseSuccessful() {}

 protected:
  ~IPurchaseHandler() = default;
};

/// Sells for the game's own currencies; money is Billing's matter. A purchase takes its price, gives its goods, counts
/// for the missions and is saved. A shortage takes nothing and opens the popup that tells of it.
/// isPopup: the purchase begins in the popup on show, which closes if the player goes on to the shop.
struct PurchaseHandler {
  static bool IsOnSale(const Price& price);  // now: tokens buy only while their campaign runs

  /// The character for outfit 0, else that outfit. CharacterScreenManager hears the outcome.
  static void PurchaseCharacter(CharacterType characterType, int themeIndex, bool isPopup,
                                const std::function<void()>& buySuccessCallBack = {});

  static void PurchaseHelmetTheme(HelmType helmetType, IPurchaseHandler& requester);  // a board, with its celebration
  static void PurchaseHelmet(HelmType helmetType, IPurchaseHandler& requester);       // in a popup, without celebration

  /// Boards, head starts or score boosters for the stock.
  static void PurchaseUpgrade(PropType type, bool isPopup, IPurchaseHandler& requester, int number = 1);
  static void PurchaseUpgradeTiers(PropType type, bool isPopup, IPurchaseHandler& requester);  // the next tier
  static void PurchaseUpgradeFreeTiers(PropType type);
  static inline Global<Event<PropType>> OnUpgradePurchase;  // a tier, bought or free

  static void PurchaseChest(ChestType chestType, IPurchaseHandler& requester);  // the requester opens it

  /// Takes a price in a popup, for goods that the caller gives in the same frame. Reported under `event`, if given.
  static bool Charge(Currency currency, int amount, std::string_view event = {});  // not in a campaign's tokens

  // For callers that take the price themselves and have found too little.
  static void PurchaseKeysIfNeeded(int amountToSaveMe);
  static void PurchaseCoinsIfNeeded(int amountToSaveMe);
};

}  // namespace play
