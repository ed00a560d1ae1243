/*
 * Keeps the tabs of the shop's dock and their news dots in step with the player's state. Enabled
 * subscribes to profile and statistics events and paints two dots at once, while the shop tab's
 * dot is polled from Step. Each dot is worked out afresh from current data, so a repeated update
 * does no harm. Disabled has to undo every subscription that Enabled makes.
 */
#include "game/screens/menu/shop/ui_footer_handler.h"

#include <algorithm>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/widgets/controls/touch_area.h"
#include "game/data/upgrades.h"
#include "game/profile/player_info.h"
#include "game/run/game_stats.h"
#include "game/screens/menu/shop/upgrade_screen.h"
#include "game/shop/offers/offers_datas.h"
#include "game/shop/purchases/shop_manager.h"
#include "game/ui/kit/badge.h"
#include "game/ui/screen_change.h"
#include "game/ui/screen_traits.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

DEFINE(UIFooterHandler)

void UIFooterHandler::Enabled() {
  GameStats::Instance().OnFreshTipInFooter.Add(this, &UIFooterHandler::freshTip);
  PlayerInfo::Instance().onCoinsChanged.Add(this, &UIFooterHandler::UpdateUpgradeTip);
  PlayerInfo::Instance().onPowerupTireChanged.Add(this, [this](PropType) { UpdateUpgradeTip(); });
  CheckUpgraderRedPointTip();
  CheckOffersShopRedPointTip();
}
void UIFooterHandler::Disabled() {
  GameStats::Instance().OnFreshTipInFooter.Remove(this, &UIFooterHandler::freshTip);
  PlayerInfo::Instance().onCoinsChanged.Remove(this);
  PlayerInfo::Instance().onPowerupTireChanged.Remove(this);
}

void UIFooterHandler::OnButtonClick(int selected) {
  if (selected < 1 || selected > 3) return LogInfo("No button was selected in the footer?", this);
  int number = 0;
  for (const Ref<Object>& tab : {upgradesTab, shopTab, offersTab}) {
    // With `selected` 2, the upgrades tab counts as 1 and stays open to taps, while the shop tab
    // counts as 2, gets its mark and stops taking them.
    const bool chosen = ++number == selected;
    tab->Child("chosen")->SetActive(chosen);
    tab->Get<TouchArea>()->SetEnabled(!chosen);
  }
}

void UIFooterHandler::OnClickLeave() {
  UIScreenController& screens = UIScreenController::Instance();
  // The exchange clears the flag as it reads it, so one request to go back to the events serves a
  // single departure.
  if (std::exchange(*UIScreenController::leavetoEventScreen, false)) screens.PushScreen(ScreenName::events);
  else if (ScreenChange::IsShopOfGameOver()) ScreenChange::ReturnToGameOver();
  else screens.PushScreen(ScreenName::menu);
}

// ---- news

namespace {

void ShowDot(Object& tab, bool on) { tab.Child("news")->Get<Badge>()->Show(on); }

}  // namespace

void UIFooterHandler::UpdateShopTip() { ShowDot(*shopTab, ShopManager::Instance().IsCoolingDownOver_Free()); }

void UIFooterHandler::CloseUpgradeTip() {
  *UpgradeScreen::IsShowed = false;
  CheckUpgraderRedPointTip();
}

int UIFooterHandler::GetUpgradeNeedMoney(PropType type) {
  const int price = Upgrades::upgrades().at(type).getPrice(PlayerInfo::Instance().GetCurrentTier(type) + 1);
  constexpr int minPrice = 600;
  // The negative case must come before the minimum, or a missing tier would cost 600. A price of
  // 400 becomes 600; 1500 stays 1500.
  return price < 0 ? -1 : std::max(price, minPrice);
}

bool UIFooterHandler::UpgradeIsAffordable() {
  constexpr int minLevel = 3;
  const PlayerInfo& player = PlayerInfo::Instance();
  return player.amountOfLevel() >= minLevel && std::ranges::any_of(player.upgradeTiers, [&](const auto& entry) {
           // A price of -1 has to be ruled out first, since any purse would cover it.
           const int price = GetUpgradeNeedMoney(entry.first);
           return price >= 0 && player.amountOfCoins() >= price;
         });
}

void UIFooterHandler::CheckUpgraderRedPointTip() { ShowDot(*upgradesTab, UpgradeIsAffordable()); }

void UIFooterHandler::CheckOffersShopRedPointTip() {
  // Must run before the first offer is read, so that the dot reflects the refreshed offers.
  OffersDatas::RefreshIfDue();
  ShowDot(*offersTab, !OffersDatas::TodayThreeReward(1).bought);
}

}  // namespace play
