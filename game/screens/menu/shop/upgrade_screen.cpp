/*
 * Runs the upgrade screen: it collects the rows and supplies below it, fills them on the first
 * visit and refreshes them on each one. While it is shown, a change of tier rewrites the titles at
 * once, and a purchase refreshes everything after a short delay. Show and Hide both go through
 * StopListening, so the subscriptions last no longer than a visit.
 */
#include "game/screens/menu/shop/upgrade_screen.h"

#include "engine/core/fields.h"
#include "game/data/language_key.h"
#include "game/data/strings.h"
#include "game/profile/player_info.h"
#include "game/screens/menu/shop/ui_upgrade_button.h"
#include "game/screens/menu/shop/upgrade_helper.h"
#include "game/screens/menu/widgets/list_title_component_helper.h"
#include "game/shop/ads/ad_strategy.h"
#include "game/shop/purchases/purchase_handler.h"
#include "game/ui/kit/page.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

DEFINE(UpgradeScreen)

void UpgradeScreen::Init() {
  UIBaseScreen::Init();
  InitializeCoinbox(true, true, true, true);
  for (UpgradeHelper* row : GetAllBelow<UpgradeHelper>(true)) tierRows_.emplace_back(row);
  for (UIUpgradeButton* supply : GetAllBelow<UIUpgradeButton>(true)) supplies_.emplace_back(supply);
}

void UpgradeScreen::Show() {
  UIBaseScreen::Show();
  // Removes what an earlier Show may have left, so that no handler is subscribed twice.
  StopListening();
  PurchaseHandler::OnUpgradePurchase->Add(this, &UpgradeScreen::OnUpgradePurchase);
  PlayerInfo::Instance().onPowerupTireChanged.Add(this, &UpgradeScreen::RefreshTitle);
  // Must come before RefreshUpgrade, since rows ignore a refresh until InitPermanent has run.
  FillTable();
  RefreshUpgrade();
  for (const Ref<UIUpgradeButton>& supply : supplies_) supply->RefreshVideo();
  AdStrategy::CloseBanner();
  // The result leads here when the player can afford an upgrade.
  if (UIScreenController::Instance().IsinGameOver()) page->JumpTo(*tiers);
  else page->JumpToTop();
}

void UpgradeScreen::Hide() {
  StopListening();
  UIBaseScreen::Hide();
}

void UpgradeScreen::StopListening() {
  PurchaseHandler::OnUpgradePurchase->Remove(this);
  PlayerInfo::Instance().onPowerupTireChanged.Remove(this);
}

void UpgradeScreen::FillTable() {
  using enum LanguageKey;
  listTitleComponentBuy->Setup(Strings::Get(ListTitle_label_05), Strings::Get(PROP_DESCRIPTION));
  listTitleComponent->Setup(Strings::Get(UPGRADES_TITLE), Strings::Get(UPGRADES_DESCRIPTION));
  // The titles above are set on each visit, but rows and supplies are initialised just once.
  if (std::exchange(hasInited_, true)) return;
  for (const Ref<UpgradeHelper>& row : tierRows_) row->InitPermanent();
  for (const Ref<UIUpgradeButton>& supply : supplies_) supply->Init();
}

void UpgradeScreen::RefreshUpgrade() {
  // Each row gets its own type, so its button is reloaded with the flag false.
  for (const Ref<UpgradeHelper>& row : tierRows_) row->RefreshUpgrade(row->type);
  for (const Ref<UIUpgradeButton>& supply : supplies_) supply->RefreshUpgrade();
  RefreshTitle(PropType::_notset);
}

// The parameter is there to fit the event. Every title is rewritten, whichever type changed.
void UpgradeScreen::RefreshTitle(PropType) {
  for (const Ref<UpgradeHelper>& row : tierRows_) row->RefreshTitle();
  for (const Ref<UIUpgradeButton>& supply : supplies_) supply->RefreshTitle();
}

void UpgradeScreen::OnUpgradePurchase(PropType) { Start(RefreshAfterEffect()); }

Routine UpgradeScreen::RefreshAfterEffect() {
  // Leaves 0.8 seconds for the purchase effect. Two quick purchases start two routines, and each
  // reads the state current at its end.
  co_await Seconds(0.8);
  RefreshUpgrade();
}

}  // namespace play
