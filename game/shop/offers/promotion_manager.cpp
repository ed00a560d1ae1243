/*
 * Shows the voucher of the current special offer with its countdown, and redraws both when enabled
 * and after each granted purchase.
 */
#include "game/shop/offers/promotion_manager.h"

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "game/data/characters.h"
#include "game/shop/offers/a_pay_helper.h"
#include "game/shop/offers/special_offers.h"
#include "game/shop/purchases/billing.h"
#include "game/shop/purchases/shop_manager.h"
#include "game/ui/kit/countdown.h"

namespace play {

DEFINE(PromotionManager)

void PromotionManager::Enabled() {
  Billing::OnGranted->Add(this, &PromotionManager::OnGranted);
  if (!Characters::characterData().empty()) RefreshPayHelps();  // a preview of the layout has no tables
}

void PromotionManager::Disabled() { Billing::OnGranted->Remove(this); }

void PromotionManager::RefreshPayHelps() {
  const ShopManager& shop = ShopManager::Instance();
  // Must precede Current(): once the time is up, SelectNext() restarts it and advances the stored
  // index that Current() reads.
  if (shop.EndOfCoolingDown_Pay() <= clock.utc()) SpecialOffers::SelectNext();
  const int current = SpecialOffers::Current();
  for (int index = 0; const Ref<APayHelper>& each : offer) {
    // Current 1 shows the second voucher; -1 matches no index, so all are hidden.
    each->object().SetActive(index++ == current);
    if (each->object().active()) each->Refresh();
  }
  countdown->object().SetActive(current >= 0);
  countdown->RunUntil(shop.EndOfCoolingDown_Pay());
}

}  // namespace play
