/*
 * Fills a popup from the ShopPopupData that was pushed with it, and leaves the purchase to that
 * item's callback. Show and OnButtonClick each read the arguments anew, so no copy of the item is
 * kept here. Both price labels get the same text, and the currency decides which of them is
 * visible.
 */
#include "engine/core/fields.h"
#include "engine/core/numbers.h"
#include "engine/core/text.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"
#include "game/data/language_key.h"
#include "game/data/strings.h"
#include "game/profile/player_info.h"
#include "game/shop/purchases/shop_manager.h"
#include "game/ui/kit/amount_text.h"
#include "game/ui/ui_base_screen.h"

namespace play {

/// "BuyPopup" shows the item that it is opened with, a ShopPopupData. The item's callback makes the purchase.
class UIBuyPopup : public UIBaseScreen {
 public:
  COMPONENT(UIBuyPopup, Title, ware, amountLbl, scoreLbl, firstTip, priceLbl, currencySpr, moneyLbl)
  ACTIONS(UIBuyPopup, OnButtonClick)
  Ref<Label> Title;
  Ref<Sprite> ware;
  Ref<Label> amountLbl, scoreLbl, firstTip;
  Ref<Label> priceLbl;  // in coins or keys, with currencySpr below it
  Ref<Sprite> currencySpr;
  Ref<Label> moneyLbl;

  void Show() override {
    UIBaseScreen::Show();
    const auto& data = Arguments<ShopPopupData>();
    const PlayerInfo& player = PlayerInfo::Instance();
    Title->SetText(data.title);
    if (!data.icon.empty()) ware->SetSprite(data.icon);
    amountLbl->SetText(AmountText(data.num));
    scoreLbl->SetText(data.score ? Format("+{0}", Truncate(player.GetPowerupDuration(PropType::scorebooster))) : "");

    priceLbl->SetText(data.price);
    moneyLbl->SetText(data.price);
    priceLbl->object().SetActive(data.unlockType != ShopPopupData::money);
    moneyLbl->object().SetActive(data.unlockType == ShopPopupData::money);
    // A price in money also selects "coin", but it stays unseen: currencySpr lies below priceLbl,
    // which is then inactive.
    currencySpr->SetSprite(data.unlockType == ShopPopupData::keys ? "key" : "coin");

    // For goods that aren't a pack, `type` is 0 and matches neither test, so the tip stays hidden.
    firstTip->object().SetActive((data.type == ShopPopupData::coins && !player.hadBuyCoin()) ||
                                 (data.type == ShopPopupData::keys && !player.hadBuyKeys()));
    firstTip->SetText(Strings::Get(LanguageKey::INAPP_DATA_BUNDLE_TIER_FIVE) + " " + AmountText(data.num));
  }

  void OnButtonClick() {
    // Calls a copy, which stays alive until it returns, even if the purchase changes the popup's
    // arguments.
    if (const std::function<void()> buy = Arguments<ShopPopupData>().buyCallback) buy();
  }
};
DEFINE(UIBuyPopup)

}  // namespace play
