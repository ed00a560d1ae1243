/*
 * Shows two starter packs side by side, each with either its price or a postmark, and redraws them
 * whenever a purchase is granted while the popup is enabled.
 */
#include "engine/core/fields.h"
#include "engine/core/object.h"
#include "game/shop/offers/a_pay_helper.h"
#include "game/shop/offers/first_pay_helper.h"
#include "game/shop/packs/pack_offer.h"
#include "game/ui/kit/countdown.h"
#include "game/ui/ui_base_screen.h"

namespace play {

/// The two starter packs, double coins and more score: "DoubleAndScorePackPopup". It stays open after a purchase.
class DailyLimitPackPopup : public UIBaseScreen {
 public:
  COMPONENT(DailyLimitPackPopup, Pack1, Pack2, bonus, countdown)
  Ref<APayHelper> Pack1, Pack2;  // each has a "price" and a "postmark"
  Ref<FirstPayHelper> bonus;
  Ref<Countdown> countdown;

  void Enabled() override { Billing::OnGranted->Add(this, &DailyLimitPackPopup::OnGranted); }
  void Disabled() override { Billing::OnGranted->Remove(this); }

  void Show() override {
    UIBaseScreen::Show();
    Refresh();
  }

 private:
  void OnGranted(int) { Refresh(); }

  void Refresh() {
    ShowPack(*Pack1, PurchaseGrant::BufferPack1.IsSet());
    ShowPack(*Pack2, PurchaseGrant::BufferPack2.IsSet());
    bonus->Check();
    // The object's name must equal a popup name in the offer table, otherwise Of() throws.
    const PackOffer& offer = PackOffer::Of(object().name);
    countdown->object().SetActive(offer.IsOnMenu());
    // The callback may keep a reference, because Of() returns an entry of a constant table that
    // outlives the popup. Once both packs are bought, the countdown is hidden instead.
    if (offer.IsOnMenu()) countdown->Run([&offer] { return offer.timeLeft(); });
  }

  static void ShowPack(APayHelper& pack, bool isBought) {
    pack.Refresh();
    pack.object().Child("price")->SetActive(!isBought);
    pack.object().Child("postmark")->SetActive(isBought);
  }
};
DEFINE(DailyLimitPackPopup)

}  // namespace play
