#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "game/season/campaigns/collect_upgrade_manager.h"
#include "game/shop/purchases/billing.h"
#include "game/shop/purchases/purchase_grants.h"

namespace play {

/// An offer that has a popup, and for a while a button at the side of the menu: a row of the table in pack_offer.cpp.
struct PackOffer {
  /// When the button is shown. All but `Starter` also need a live campaign, and packs for money also need a price. With
  /// `UntilBought`, a pack without a character, a board or freedom from ads can be bought again and again, unless its
  /// purchase is marked (PurchaseGrant::marksBillId).
  enum class Availability { UntilBought, AfterNovicePack, ValueRole, Collection, Starter };
  static constexpr int ofCampaign = -1;  // a value of `billId`: the server names the bill id with the campaign

  std::string_view popup;
  std::string_view campaign = {};  // empty for the starter packs and for the live collection
  Availability availability = Availability::UntilBought;
  int billId = ofCampaign;
  int coins = 0;  // the price, if the pack is sold for coins
  /// As a fraction of what the shop asks for the same goods one by one. That price is shown crossed out.
  float discount = 0;
  bool hidesBanner = false;    // its popup hides the banner while it is open
  bool countsAsShown = false;  // opening it sets PlayerInfo::collectPopupShow

  static const PackOffer& Of(std::string_view popup);  // throws std::out_of_range

  const CollectUpgradeManager::Pack* livePack() const;
  bool IsOnMenu() const;
  bool IsOnResult() const;    // like IsOnMenu, but only while the player owns none of its lasting goods
  Duration timeLeft() const;  // zero if it isn't live

  PurchaseOrder order() const;
  std::optional<PurchaseGrant> grant() const;
  std::string crossedOutPrice() const;  // empty: none
  void Buy() const;
};

/// The product's price as a text, but without the discount: "$4.99" and 0.5 give "$9.98".
std::string CrossedOutPrice(int billId, float discount);

}  // namespace play
