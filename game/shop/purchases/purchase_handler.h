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

/// Implemented by classes that ask for a purchase. Exactly one of the two functions is called, before the request
/// returns.
class IPurchaseHandler {
 public:
  virtual void PurchaseFailure() {}
  virtual void PurchaseSuccessful() {}

 protected:
  ~IPurchaseHandler() = default;
};

/// Sells things for the game's own currencies; Billing sells for money. A purchase takes the price, gives the goods,
/// counts for the missions and is saved. If the player has too little, nothing is taken, and a popup says what is
/// missing. `isPopup`: the purchase begins in the popup that is shown, which closes if the player goes on to the shop.
struct PurchaseHandler {
  static bool IsOnSale(const Price& price);  // for sale now: for campaign tokens only while their campaign is live

  /// Buys the character if `themeIndex` is 0, otherwise that outfit. The outcome goes to CharacterScreenManager.
  static void PurchaseCharacter(CharacterType characterType, int themeIndex, bool isPopup,
                                const std::function<void()>& buySuccessCallBack = {});

  static void PurchaseHelmetTheme(HelmType helmetType, IPurchaseHandler& requester);  // a board, with its celebration
  static void PurchaseHelmet(HelmType helmetType, IPurchaseHandler& requester);       // in a popup, without celebration

  /// Adds boards, head starts or score boosters to the player's stock.
  static void PurchaseUpgrade(PropType type, bool isPopup, IPurchaseHandler& requester, int number = 1);
  static void PurchaseUpgradeTiers(PropType type, bool isPopup, IPurchaseHandler& requester);  // a power-up's next tier
  static void PurchaseUpgradeFreeTiers(PropType type);
  static inline Global<Event<PropType>> OnUpgradePurchase;  // raised for each new tier, bought or free

  static void PurchaseChest(ChestType chestType, IPurchaseHandler& requester);  // the requester opens it

  /// Takes a price for a purchase in a popup. The caller has to give the goods in the same frame. `event`: the name of
  /// the purchase in the reports; empty: it isn't reported.
  static bool Charge(Currency currency, int amount, std::string_view event = {});  // any currency but campaign tokens

  // These only open the popup that says what is missing. They are for callers that take the price themselves, and have
  // found that the player has too little. `amountToSaveMe` is the price.
  static void PurchaseKeysIfNeeded(int amountToSaveMe);
  static void PurchaseCoinsIfNeeded(int amountToSaveMe);
};

}  // namespace play
