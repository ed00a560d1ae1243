#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "game/season/campaigns/collect_upgrade_manager.h"
#include "game/shop/purchases/billing.h"
#include "game/shop/purchases/purchase_grants.h"

namespace play {

/// Something that has a button at the menu's side for a while, and a popup: a row of the table in pack_offer.cpp.
struct PackOffer {
  /// When its button shows. All but `Starter` also need their campaign to be live, and packs for money a price.
  /// `UntilBought` has no end for mere goods, unless their purchase is marked.
  enum class Shows { UntilBought, AfterNovicePack, ValueRole, Collection, Starter };
  static constexpr int ofCampaign = -1;

  std::string_view popup;
  std::string_view campaign = {};  // a collection is whichever is live; the starter packs have none
  Shows shows = Shows::UntilBought;
  int billId = ofCampaign;
  int coins = 0;  // its price, if that isn't money
  float off = 0;  // what it saves, as a share of what the shop asks for its goods one by one, which is crossed out
  bool coversBanner = false;
  bool countsAsShown = false;  // sets PlayerInfo::collectPopupShow

  static const PackOffer& Of(std::string_view popup);  // throws std::out_of_range

  const CollectUpgradeManager::Pack* livePack() const;
  bool IsOnMenu() const;
  bool IsOnResult() const;  // only as long as the player has nothing of it
  Span timeLeft() const;    // zero when it isn't live

  PurchaseOrder order() const;
  std::optional<PurchaseGrant> grant() const;
  std::string usualPrice() const;  // to cross out; empty for none
  void Buy() const;
};

/// The product's price text with the amount that it would be without the discount: "$4.99" and 0.5 give "$9.98".
std::string CrossedOutPrice(int billId, float off);

}  // namespace play
