#pragma once

#include <string>

#include "engine/core/component.h"
#include "engine/core/event.h"
#include "engine/core/global.h"
#include "game/data/character_type.h"
#include "game/data/helm_type.h"

namespace play {

/// What the player is about to pay for. It is on disk before the store is asked, so the grant finds it after a restart.
struct PurchaseOrder {
  RECORD(PurchaseOrder, billId, campaign, character, board, popup)
  int billId = 0;
  std::string campaign = {};                      // the code of the campaign that sells it, such as "003"
  CharacterType character = CharacterType::none;  // on offer in campaign "002"
  HelmType board = HelmType::notset;              // on offer under bill id 21
  std::string popup = {};                         // that sells it, if it is to close after the grant
};

/// Purchases for money. They are granted here, once each and whatever is on show; a screen only starts one and hears
/// how it has ended.
///
///     Billing::Buy({.billId = 38, .popup = "NoviePackPopup"});
///     Billing::OnGranted->Add(this, &ShopScreen::Refresh);
struct Billing {
  static void Init();  // from now on purchases are granted, also those left open by an earlier start

  /// Opens the store's page. False for a bill id without a price, without a store, and for a second tap.
  static bool Buy(const PurchaseOrder& order);

  /// With the bill id. The goods are in the profile; the reward popup and the celebrations follow by themselves.
  static inline Global<Event<int>> OnGranted;
  static inline Global<Event<int>> OnFailed;  // or the player has closed the page
};

}  // namespace play
