/*
 * Rotates through the special offers by a stored index, which Current() moves past offers that
 * can't be sold any more.
 */
#include "game/shop/offers/special_offers.h"

#include <algorithm>

#include "game/shop/purchases/billing.h"
#include "game/shop/purchases/purchase_grants.h"
#include "game/shop/purchases/shop_manager.h"

namespace play {

namespace {

constexpr int count = SpecialOffers::billIds.size();

}  // namespace

bool SpecialOffers::IsAvailable(int billId) {
  const std::optional<PurchaseGrant> grant = PurchaseGrant::For({.billId = billId});
  return grant && !grant->IsOwned() && !PurchaseGrant::OnePaymentResult.For(billId).IsSet();
}

void SpecialOffers::SelectNext() {
  ShopManager::Instance().SetNewTime_Pay();
  // After index 2 comes (2 + 1) % 3 = 0; a stored -1 also leads to 0.
  OneCheckPayIndex.Set((OneCheckPayIndex() + 1) % count);
}

void SpecialOffers::Select(int billId) {
  const auto found = std::ranges::find(billIds, billId);
  if (found != billIds.end()) OneCheckPayIndex.Set(static_cast<int>(found - billIds.begin()));
}

int SpecialOffers::Current() {
  // A stored -1 starts the search at 0. From 1, with offers 1 and 2 taken, the steps try 1, 2 and
  // then (1 + 2) % 3 = 0.
  const int first = std::max(OneCheckPayIndex(), 0);
  int current = -1;
  for (int step = 0; step < count && current < 0; ++step)
    if (const int index = (first + step) % count; IsAvailable(billIds[static_cast<std::size_t>(index)]))
      current = index;
  OneCheckPayIndex.Set(current);
  return current;
}

}  // namespace play
