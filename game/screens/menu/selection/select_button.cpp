/*
 * Turns an Offer into the look of the button and later into the effect of a tap. Show stores the
 * offer, finds the face for its state in a table, switches on the group of objects which that face
 * names, and fills in texts and prices. Clicked works from the stored offer: it calls a virtual
 * that a derived class can override, or opens the screen or popup where the item is to be had. The
 * button doesn't watch the profile, so the derived class has to call Show again when the state,
 * price or level changes.
 */
#include "game/screens/menu/selection/select_button.h"

#include <algorithm>

#include "engine/content/styles.h"
#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/widgets/controls/touch_area.h"
#include "game/data/language_key.h"
#include "game/data/strings.h"
#include "game/progression/notices/ui_slider_in_controller.h"
#include "game/screens/menu/shop/ui_shop_screen.h"
#include "game/season/campaigns/collect_upgrade_manager.h"
#include "game/season/pass/battle_pass_manager.h"
#include "game/season/pass/battle_pass_popup.h"
#include "game/shop/purchases/purchase_handler.h"
#include "game/shop/purchases/shop_manager.h"
#include "game/ui/figures/ui_pos_scales_and_atlas.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

DEFINE(SelectButton)

namespace {

// A row of the table below. FaceOf searches by state, so the order of the rows is free, but it
// dereferences the result unchecked: a new state needs a row before it can be shown.
struct Face {
  ButtonStates state;
  // States may share a group: `select` and `unselect` both use the object `select`, `battlepass`
  // and `superRunner` both use `battlepass`.
  Ref<Object> SelectButton::* group;
  const char* color;  // for fillSpriteNameFormat; null: the sprite for the current choice, which takes no taps
  // Needed by the states that reach PushPopup in Clicked; the others leave it null.
  const char* popup = nullptr;  // the popup that a tap opens
};
// clang-format off
constexpr Face faces[] = {
    {ButtonStates::select,       &SelectButton::select,       nullptr},
    {ButtonStates::unselect,     &SelectButton::select,       "green"},
    {ButtonStates::buy,          &SelectButton::buy,          "yellow"},
    {ButtonStates::level,        &SelectButton::Level,        "gray"},
    {ButtonStates::lockedTheme,  &SelectButton::lockedTheme,  "gray"},
    {ButtonStates::lockedSymbol, &SelectButton::lockedSymbol, "cla"},
    {ButtonStates::collect,      &SelectButton::collect,      "yellow"},
    {ButtonStates::pay,          &SelectButton::pay,          "gray"},
    {ButtonStates::firstCharge,  &SelectButton::daily,        "yellow"},
    {ButtonStates::sign,         &SelectButton::sign,         "yellow", "DailyRewardsPopup"},
    {ButtonStates::battlepass,   &SelectButton::battlepass,   "yellow", "BattlePassPopup"},
    {ButtonStates::superRunner,  &SelectButton::battlepass,   "yellow", "CrazyRunnerPopup"},
};
// clang-format on

const Face& FaceOf(ButtonStates state) { return *std::ranges::find(faces, state, &Face::state); }

}  // namespace

// ---- the face

void SelectButton::Show(const Offer& offer) {
  // Stored first, because ShowTexts and Clicked read offer_.
  offer_ = offer;
  const Face& face = FaceOf(offer.state);
  // Compares groups, not states. For `select`, the row of `unselect` comes later and names the
  // same object; a comparison of states would switch that object off again.
  for (const Face& each : faces) (this->*each.group)->SetActive(each.group == face.group);
  const bool isUnavailable = offer.state == ButtonStates::collect && !PurchaseHandler::IsOnSale(offer.price);
  fill->SetSprite(
      face.color ? Format(UIPosScalesAndAtlas::Instance().fillSpriteNameFormat, isUnavailable ? "gray" : face.color)
                 : "Character_Btn_Selected");
  // A grey button still takes taps: for `level` the tap tells which level is needed, and for
  // `collect` it checks the sale again.
  boxCollider->SetEnabled(face.color != nullptr);
  ShowTexts();

  clockGo->object().SetActive(offer.timeLimited);
  // Gets a function instead of a number, so the time left is read from the pass when the countdown
  // asks.
  if (offer.timeLimited) clockGo->Run([] { return BattlePassManager::Instance().timeLeft(); });
}

LanguageKey SelectButton::ChoiceText(bool chosen) const {
  return chosen ? LanguageKey::UICHARACTER_SELECT_BUTTON_SELECTED : LanguageKey::UICHARACTER_SELECT_BUTTON_SELECT;
}

// Fills only the group that Show has made visible. The states under `default` have no text that
// depends on the offer.
void SelectButton::ShowTexts() {
  using enum LanguageKey;
  switch (offer_.state) {
    case ButtonStates::select:
    case ButtonStates::unselect: {
      const bool chosen = offer_.state == ButtonStates::select;
      selectedLabel->SetKey(ToString(ChoiceText(chosen)));
      // Both states use the same label, so the style is set along with the words; otherwise that
      // of the previous state would remain.
      return ApplyStyle(*selectedLabel, chosen ? "chosen" : "choose");
    }
    case ButtonStates::buy: return buyPrice->Show(offer_.price);
    case ButtonStates::level:
      levelLbl->SetText(Format(Strings::Get(UI_SCREEN_CHARACTER_SELECT_BUTTON_LEVELLOCK), offer_.level));
      return levelPrice->Show(offer_.price);
    case ButtonStates::collect: {
      const bool isOnSale = PurchaseHandler::IsOnSale(offer_.price);
      // One of the two is shown, the notice or the price. Clicked later reads from collectPrice
      // whether the player has seen a price.
      collectNoLbl->SetActive(!isOnSale);
      collectPrice->object().SetActive(isOnSale);
      if (!isOnSale) return;
      collectPrice->Show(offer_.price);
      return collectPrice->icon->SetSprite(CollectUpgradeManager::GetCollect(offer_.price.campaign)->icon);
    }
    case ButtonStates::pay: payLbl->SetActive(offer_.inBundle); return payNoLbl->SetActive(!offer_.inBundle);
    default: return;
  }
}

// ---- the tap

void SelectButton::Clicked() {
  UIScreenController& screens = UIScreenController::Instance();
  switch (offer_.state) {
    case ButtonStates::unselect: return Choose();
    case ButtonStates::buy: return Buy();
    case ButtonStates::collect: {
      // Since the price was drawn, the server's list may have arrived, or the campaign may have ended.
      const bool priceIsShown = collectPrice->object().active();
      // Buys only if a price was visible and still holds. If the item has come on sale since the
      // notice was drawn, the first tap only draws the price, and the next one buys.
      return priceIsShown && PurchaseHandler::IsOnSale(offer_.price) ? Buy() : Show(offer_);
    }
    case ButtonStates::level: return UISliderInController::OnNeedEnoughLevel(offer_.level);
    case ButtonStates::firstCharge:
      // Set before the push, so the section is already chosen when the shop opens.
      ShopManager::Instance().barIndex = UIShopScreen::parcelSection;
      return screens.PushScreen("CoinsUI_shop");
    case ButtonStates::pay: return;
    // Show turns the touch area off for `select`, so this case matters only if Clicked is called
    // in another way.
    case ButtonStates::select:
    case ButtonStates::lockedTheme:
    case ButtonStates::lockedSymbol: return Explain();
    // The tier has to be stored before the popup is pushed. `sign` and `superRunner` enter below
    // this step, as they open other popups.
    case ButtonStates::battlepass: *BattlePassPopup::SpShowIdx = offer_.passTier; [[fallthrough]];
    case ButtonStates::sign:
    case ButtonStates::superRunner: return screens.PushPopup(FaceOf(offer_.state).popup);
  }
}

}  // namespace play
