#pragma once

#include <string>

#include "engine/core/component.h"
#include "engine/core/event.h"
#include "engine/core/global.h"
#include "game/data/character_type.h"
#include "game/data/helm_type.h"

namespace play {

/// What the player is about to pay for. The order is saved before the store opens, so that the right goods are granted
/// even after a restart.
struct PurchaseOrder {
  RECORD(PurchaseOrder, billId, campaign, character, board, popup)
  int billId = 0;
  std::string campaign = {};                      // the code of the campaign that sells it, such as "003"
  CharacterType character = CharacterType::none;  // the character that campaign "002" offers
  HelmType board = HelmType::notset;              // the board that is sold under bill id 21
  std::string popup = {};                         // the popup to close after the grant; empty: none
};

/// Purchases for money. They are granted here, exactly once each, whatever the screen shows. A screen only starts a
/// purchase, and is notified of its end.
///
///     Billing::Buy({.billId = 38, .popup = "NoviePackPopup"});
///     Billing::OnGranted->Add(this, &ShopScreen::Refresh);
struct Billing {
  static void Init();  // starts to grant purchases, including those that an earlier start left open

  /// Opens the store's page. Returns false if the bill id has no price, if there is no store, and for a second tap.
  static bool Buy(const PurchaseOrder& order);

  /// Raised with the bill id once the goods are in the profile. The reward popup and the celebrations follow
  /// automatically.
  static inline Global<Event<int>> OnGranted;
  static inline Global<Event<int>> OnFailed;  // the payment failed, or the player closed the store's page
};

}  // namespace play
