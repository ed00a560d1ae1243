/*
 * Fills a pack's popup from its row in the offer table, which it finds by the name of the popup's
 * own object. Show draws the goods, the price and the time once. Step then refreshes only the time
 * and the buy button, so a pack that runs out while the popup is open can't be bought from it any
 * more. A tap merely starts the purchase through the offer, and Hide undoes what Show did to the
 * figure and the banner.
 */
#include "engine/core/fields.h"
#include "engine/widgets/controls/button.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"
#include "game/data/characters.h"
#include "game/data/helmets.h"
#include "game/data/language_key.h"
#include "game/data/strings.h"
#include "game/platform/tavro_sdk.h"
#include "game/profile/player_info.h"
#include "game/progression/rewards/reward_icon.h"
#include "game/season/reward_looks.h"
#include "game/shop/ads/ad_strategy.h"
#include "game/shop/offers/first_pay_helper.h"
#include "game/shop/packs/pack_offer.h"
#include "game/shop/packs/value_role.h"
#include "game/shop/purchases/in_app_data.h"
#include "game/shop/purchases/price_tag.h"
#include "game/ui/figures/ui_model_controller.h"
#include "game/ui/kit/countdown.h"
#include "game/ui/kit/prize_card.h"
#include "game/ui/ui_base_screen.h"

namespace play {

/// Sells the PackOffer that has the name of the popup's layout, and shows everything that it gives. The layouts build
/// on packs/Popup.
class PackPopup : public UIBaseScreen {
 public:
  COMPONENT(PackPopup, roleName, hasRunner, hasBoard, variant, prize, bonus, timeLbl, btn, priceLbl, invalidLbl,
            coinPrice)
  ACTIONS(PackPopup, OnBuyClick)
  Ref<Label> roleName;
  Ref<Object> hasRunner, hasBoard;   // check marks: the player already has the runner, or the board (the first prize)
  std::vector<Ref<Object>> variant;  // in "ValueRolePopup": one for each of ValueRole::roles
  std::vector<Ref<PrizeCard>> prize;
  Ref<FirstPayHelper> bonus;
  Ref<Label> timeLbl;
  Ref<Button> btn;
  OptionalRef<Label> priceLbl, invalidLbl;  // the price in money, and the crossed-out price
  OptionalRef<PriceTag> coinPrice;

  void Init() override {
    UIBaseScreen::Init();
    if (coinPrice) InitializeCoinbox(false, true, true, true);
  }

  void Show() override {
    UIBaseScreen::Show();
    const bool isLive = offer().livePack();
    // Begin has to run before the time is shown, because it starts the character's three hours. It
    // leaves the choice as it is: offered() names the same character before and after.
    if (isLive && isValueRole()) ValueRole::Begin();
    for (std::size_t i = 0; i < variant.size(); ++i) variant[i]->SetActive(i == ValueRole::offered());
    // An order without a grant is shown as a default one, so the popup still opens.
    ShowGrant(offer().grant().value_or(PurchaseGrant()));
    ShowPrice();
    ShowTime();
    if (isLive && offer().countsAsShown) PlayerInfo::Instance().collectPopupShow.Set(true);
    // Remembered only if a banner was really showing, so that Hide doesn't bring up one that
    // wasn't there.
    hidBanner_ = isLive && offer().hidesBanner && AdStrategy::isShowingBanner();
    if (hidBanner_) AdStrategy::CloseBanner();
  }

  void Step() override {
    ShowTime();
    // Only the character offer closes itself when its time is up. Other packs stay open with
    // "----" and an unusable button.
    if (isValueRole() && offer().timeLeft() <= Duration()) Close();
  }

  void OnBuyClick() { offer().Buy(); }

  void Hide() override {
    if (UIModelController* models = Models()) models->ClearTutorialPopup();
    UIBaseScreen::Hide();
    if (hidBanner_) AdStrategy::ShowBanner(TavroSdk::POS_BANNER_MIDDLE_TOP, "ingame", "ingame");
  }

 private:
  // Looked up anew at each call. A layout whose name isn't in the table makes this throw
  // std::out_of_range.
  const PackOffer& offer() const { return PackOffer::Of(object().name); }
  bool isValueRole() const { return offer().availability == PackOffer::Availability::ValueRole; }
  UIModelController* Models() const { return hasFigure_ ? UIModelController::Instance() : nullptr; }

  void ShowGrant(const PurchaseGrant& grant) {
    // Must be set before Models() is used, here and in Hide, because Models() gives null without a
    // figure.
    hasFigure_ = grant.character != CharacterType::none;
    roleName->SetText(hasFigure_ ? Strings::Get(Characters::characterData().at(grant.character).name) : "");
    if (UIModelController* models = Models()) models->ActivateLimitRoleModel(grant.character, 0);
    hasRunner->SetActive(grant.IsCharacterOwned());
    hasBoard->SetActive(grant.IsBoardOwned());
    bonus->object().SetActive(grant.bonusApplies && bonus->Check());

    // The next free card. The board comes first because `hasBoard` marks the first prize, then
    // freedom from ads, then the goods: a board, no ads and two goods fill cards 0 to 3. If the
    // layout has too few cards, at() throws.
    std::size_t used = 0;
    const auto add = [&](std::string_view sprite, LanguageKey name) {
      PrizeCard& card = *prize.at(used++);
      card.Show(RewardType::bp_helmet, 1);  // only for the card's look: its picture and its text are replaced
      card.reward->icon->SetSprite(sprite);
      card.reward->amount->SetText(Strings::Get(name));
    };
    if (grant.board != HelmType::notset) add(BoardSprite(grant.board), Helmets::helmData().at(grant.board).name);
    if (grant.RemovesAds()) add("no_ads", LanguageKey::UI_POPUP_PACK_NO_ADS);
    for (const FreeRewardManager::Award& award : grant.goods) prize.at(used++)->Show(award.type, award.amount);
    LayOutPrizes(used);
  }

  /// Arranges the prizes in a centred row. They flip over one after another.
  void LayOutPrizes(std::size_t count) {
    constexpr float pitch = 148, secondsApart = 0.08f;
    for (std::size_t i = 0; i < prize.size(); ++i) {
      const auto slot = static_cast<float>(i);
      prize[i]->object().SetActive(i < count);
      // Centres the row on 0: three prizes stand at -148, 0 and 148, two at -74 and 74. The cards
      // start 0.08, 0.16 and 0.24 seconds after the popup.
      prize[i]->object().SetLocalPosition({pitch * (slot - (static_cast<float>(count) - 1) / 2), 0, 0});
      if (i < count) prize[i]->Appear(secondsApart * (slot + 1));
    }
  }

  void ShowPrice() {
    if (coinPrice) coinPrice->Show(Currency::Coins, offer().coins);
    if (priceLbl) priceLbl->SetText(InAppData::PriceOf(offer().order().billId));
    if (!invalidLbl) return;
    invalidLbl->SetText(offer().crossedOutPrice());
    // Switches the label's parent, so that whatever else it holds disappears along with an empty
    // price.
    invalidLbl->object().parent()->SetActive(!invalidLbl->text.empty());
  }

  void ShowTime() {
    const bool isLive = offer().livePack();
    // Runs at each step, so the label is touched only when its text really changes.
    if (const std::string remaining = isLive ? TimeText(offer().timeLeft()) : "----"; remaining != timeLbl->text)
      timeLbl->SetText(remaining);
    btn->SetUsable(isLive);
  }

  bool hasFigure_ = false;
  bool hidBanner_ = false;  // this popup has hidden the banner, and shows it again when it closes
};
DEFINE(PackPopup)

}  // namespace play
