/*
 * Runs the shop page from opening to hiding: it picks the section to show, keeps the contents
 * current, starts purchases and animates what they bring. The section travels through
 * ShopManager::barIndex, which OpenAt writes, Show may override, the scroll methods read and Hide
 * resets. Products are tied to Billing by position, so the order of `products_` must match the
 * bill ids. During the tutorial a finger points at the free chest, and whatever moves or covers
 * the page takes it away through HideFinger.
 */
#include "game/screens/menu/shop/ui_shop_screen.h"

#include <algorithm>
#include <optional>

#include "engine/core/announcement.h"
#include "engine/core/fields.h"
#include "engine/widgets/lists/scroll_view.h"
#include "engine/widgets/widget.h"
#include "game/data/language_key.h"
#include "game/data/strings.h"
#include "game/platform/orvel_app.h"
#include "game/profile/player_info.h"
#include "game/progression/chests/ui_chest_button.h"
#include "game/run/tutorial/tutorial_controller.h"
#include "game/screens/menu/widgets/list_title_component_helper.h"
#include "game/shop/ads/ad_strategy.h"
#include "game/shop/offers/a_pay_helper.h"
#include "game/shop/offers/first_pay_helper.h"
#include "game/shop/offers/special_offers.h"
#include "game/shop/purchases/billing.h"
#include "game/shop/purchases/discount_button.h"
#include "game/shop/purchases/in_app_data.h"
#include "game/shop/purchases/purchase_grants.h"
#include "game/shop/purchases/shop_manager.h"
#include "game/ui/figures/ui_pos_scales_and_atlas.h"
#include "game/ui/flights/fly_ui_control.h"
#include "game/ui/kit/amount_text.h"
#include "game/ui/kit/page.h"
#include "game/ui/ui_screen_controller.h"
#include "game/ui/widgets/coin_box_sizer.h"

namespace play {

DEFINE(UIShopScreen)

namespace {

PlayerInfo& Player() { return PlayerInfo::Instance(); }
ShopManager& Shop() { return ShopManager::Instance(); }
UIScreenController& Screens() { return UIScreenController::Instance(); }

// Subscribed when the program starts, so a plus button works before any shop screen exists. Every
// reward type other than coins leads to the keys.
const Subscription plusTapped(CoinBoxSizer::plusTapped, [](RewardType type) {
  UIShopScreen::OpenAt(type == RewardType::coins ? UIShopScreen::coinSection : UIShopScreen::keySection);
});

}  // namespace

void UIShopScreen::OpenAt(int barIndex) {
  const std::string popup = Screens().GetCurrentPopupName();
  if (popup == "HornorRankPopup" || popup == "BattlePassPopup") Screens().ClosePopup();
  // Set before the switch, because Show reads it to place the page. OpenAt(coinSection) therefore
  // arrives in Show as 1, but becomes 3 there if a free chest is ready.
  Shop().barIndex = barIndex;
  if (Screens().GetTopScreenName() != "CoinsUI_shop") Screens().SwitchScreen("CoinsUI_shop");
  else if (auto* shop = Screens().GetScreen<UIShopScreen>("CoinsUI_shop")) shop->ResetScrollViewSmooth();
}

void UIShopScreen::Init() {
  UIBaseScreen::Init();
  purse_ = InitializeCoinbox(true, true, true, true);
  page->view->dragStarted.Add(this, &UIShopScreen::HideFinger);
  tutorialRoot->SetActive(false);
  // Before this step, each Init sets new times for all three timers; Show has a callback that ends
  // the free one's wait when its tutorial step is due.
  if (Player().tutorialStep() < TutorialStep::AfterUnlockCharacterSkin) {
    Shop().SetNewTime_Free();
    Shop().SetNewTime_FreeView();
    Shop().SetNewTime_Pay();
  }
  for (const Ref<UIChestButton>& cell : uiChestButtons) {
    cell->Init();
    cell->onClick.Add(this, &UIShopScreen::OnButtonClick);
  }
  // The order found here decides the bill ids: the first button is 1, the second 2. Moving buttons
  // in the layout therefore changes what they sell.
  for (DiscountButton* button : GetAllBelow<DiscountButton>(true)) products_.emplace_back(button);
  // The subscription isn't tied to a visit, which is why OnGranted checks that the screen is
  // active.
  Billing::OnGranted->Add(this, &UIShopScreen::OnGranted);
}

// ---- a visit

void UIShopScreen::Show() {
  // Comes before the check of the cooldown, so that a chest made ready here already steers this
  // visit to the chests.
  TutorialController::DoNowTutorialStep(TutorialStep::AfterUnlockCharacterSkin,
                                        [] { Shop().ForceCoolingDownOver_Free(); });
  if (Shop().IsCoolingDownOver_Free() && Shop().barIndex != parcelSection) Shop().barIndex = chestSection;
  if (Screens().GetCurrentPopupName() == "HelmetPopup") Screens().ClosePopup();

  UIBaseScreen::Show();
  chestTitle->Setup(Strings::Get(LanguageKey::ListTitle_label_02));
  coinTitle->Setup(Strings::Get(LanguageKey::ListTitle_label_03));
  keyTitle->Setup(Strings::Get(LanguageKey::ListTitle_label_04));
  for (const Ref<UIChestButton>& cell : uiChestButtons) cell->Refresh();
  for (int billId = 1; const Ref<DiscountButton>& button : products_) {
    const InAppProfile& product = InAppData::inAppData().at(billId);
    // Coins and keys are added up, so a product with only one of them shows just that amount.
    button->ShowNoDiscount(billId++, AmountText(product.amountOfCoins + product.amountOfKeys));
  }
  // Refresh has to come before the jump: it hides bought parcels and closes the gaps, which shifts
  // the sections below.
  Refresh();
  ResetScrollViewImmediately();
  ShowGlow(true);
  AdStrategy::CloseBanner();
}

void UIShopScreen::AfterShow() {
  // The return skips the video chest's preview. Its flag then stays set until Hide clears it.
  if (Player().tutorialStep() == TutorialStep::AfterUnlockCharacterSkin) return PointAtFreeChest();
  if (Player().tutorialStep() == TutorialStep::CoinChest) {
    // The step moves on before the finger is shown, so this branch runs once. From then on, a tap
    // on a chest or Hide destroys `tutorialRoot`, as both test for Over.
    Player().tutorialStep.Set(TutorialStep::Over);
    Player().SetOpenNormalChestCount(Player().openNormalChestCount() + 1);
    page->JumpTo(*chestParent);
    if (tutorialRoot) tutorialRoot->SetActive(true);
  }
  if (std::exchange(Shop().forceShowFreeVideoChest, false)) {
    Shop().chestType = ChestType::View;
    Screens().PushPopup("BoxPreviewInfoPopup", std::optional(ChestType::View));
  }
}

void UIShopScreen::OnGainFocus() {
  UIBaseScreen::OnGainFocus();
  ShowGlow(true);
  Refresh();
  // PointAtFreeChest does nothing without focus, so an attempt that AfterShow made too early is
  // made up for here.
  if (Player().tutorialStep() == TutorialStep::AfterUnlockCharacterSkin) PointAtFreeChest();
}

void UIShopScreen::OnLooseFocus() {
  UIBaseScreen::OnLooseFocus();
  ShowGlow(false);
  HideFinger();
}

void UIShopScreen::Hide() {
  HideFinger();
  if (Player().tutorialStep() == TutorialStep::Over) Destroy(tutorialRoot);
  // Forgets the section, so that a later visit without OpenAt starts at the top, unless a free
  // chest is ready.
  Shop().barIndex = 0;
  Shop().forceShowFreeVideoChest = false;
  UIBaseScreen::Hide();
}

// ---- the page

/// Hides everything that can be bought only once and has been bought, and closes the gaps.
void UIShopScreen::Refresh() {
  firstPayHelper->Check();
  specialOffers->SetActive(SpecialOffers::Current() >= 0);
  Pack1->object().SetActive(PurchaseGrant::BufferPack1() != 1);
  Pack2->object().SetActive(PurchaseGrant::BufferPack2() != 1);
  Pack1->Refresh();
  Pack2->Refresh();
  page->Arrange();
}

void UIShopScreen::ShowGlow(bool shown) {
  for (const Ref<UIChestButton>& cell : uiChestButtons) cell->ShowParticles(shown);
}

/// Null for the top, where the parcels are.
const Object* UIShopScreen::WantedSection() const {
  // parcelSection needs no case of its own: like 0, it means the top. It differs only in Show,
  // where a ready free chest doesn't replace it.
  switch (Shop().barIndex) {
    case coinSection: return coinParent.get();
    case keySection: return keyParent.get();
    case chestSection: return chestParent.get();
    default: return nullptr;
  }
}

void UIShopScreen::ResetScrollViewImmediately() {
  if (const Object* section = WantedSection()) page->JumpTo(*section);
  else page->JumpToTop();
}

void UIShopScreen::ResetScrollViewSmooth() {
  // The finger was placed with the page at the chests, so it goes before the page moves.
  HideFinger();
  if (const Object* section = WantedSection()) page->ScrollTo(*section);
  else page->JumpToTop();
}

// ---- purchases

void UIShopScreen::Buy(Object* product) {
  const auto found = std::ranges::find(products_, product->Get<DiscountButton>(), &Ref<DiscountButton>::get);
  // The third button has index 2 and buys bill id 3, the same numbering that Show uses for the
  // prices. A button that isn't in the list buys nothing.
  if (found != products_.end()) Billing::Buy({.billId = static_cast<int>(found - products_.begin()) + 1});
}

void UIShopScreen::OnGranted(int billId) {
  // Nothing is lost by returning while hidden, since Show refreshes the page anyway.
  if (!isActive()) return;
  Refresh();
  if (billId == Pack1->billId || billId == Pack2->billId) page->JumpToTop();

  FlyUIControl* flights = FlyUIControl::Instance();
  // Ids outside the list, such as those of packs that aren't among the products, end here without
  // a flight. This check also guards the index below: id 1 is element 0.
  if (billId < 1 || billId > std::ssize(products_) || !flights || !purse_) return;
  const bool isCoins = InAppData::inAppData().at(billId).type == InAppDataType::Coin;
  const RewardType type = isCoins ? RewardType::coins : RewardType::keys;
  const Object& product = products_[static_cast<std::size_t>(billId - 1)]->object();
  flights->Fly_Normal(type, product.position(), purse_->TargetOf(type).position(), FlyUIControl::maxPerKind);
}

// ---- the tutorial for the free chest

void UIShopScreen::PointAtFreeChest() {
  // Without focus another screen or popup may be in front, so the finger waits for OnGainFocus.
  if (!onFocus()) return;
  pointsAtFreeChest_ = true;
  // The page jumps first, so that the chest is in its final place when it is copied and pointed
  // at.
  page->JumpTo(*chestParent);
  Screens().ReadyTutorial();
  UIChestButton& copy = Copy(*uiFreeChest, uiFreeChest->object().parent());
  copy.SetChestType();
  // The copy needs its own subscription, as Init subscribed just the cells in `uiChestButtons`.
  copy.onClick.Add(this, &UIShopScreen::OnButtonClick);
  const FingerPose& finger = UIPosScalesAndAtlas::Instance().shopScreenFreeFinger;
  Screens().ShowTutorial(copy.object(), finger.OffsetOn(object()), finger.angle);
}

void UIShopScreen::HideFinger() {
  // Many paths call this, some of them twice in a row. The flag makes repeats harmless and leaves
  // alone a tutorial that this screen didn't start.
  if (std::exchange(pointsAtFreeChest_, false)) Screens().HideTutorial();
}

void UIShopScreen::OnButtonClick() {
  HideFinger();
  TutorialController::GoToTutorialStep(TutorialStep::AfterUnlockCharacterSkin, TutorialStep::AfterShopClick, [] {
    OrvelApp::Statistics3(StatisticsEventOne::tutorial, "tutorial_action,clickfree");
  });
  if (Player().tutorialStep() == TutorialStep::Over) Destroy(tutorialRoot);
}

}  // namespace play
