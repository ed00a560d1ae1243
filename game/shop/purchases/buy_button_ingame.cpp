/*
 * Shows the price of the next tier and buys it, for coins or for a free upgrade. Both ways end in
 * AfterUpgrade, which plays the effect, blocks the touch area and reloads the button a moment
 * later.
 */
#include "game/shop/purchases/buy_button_ingame.h"

#include "engine/core/fields.h"
#include "engine/draw/particles.h"
#include "engine/widgets/controls/touch_area.h"
#include "engine/widgets/text/label.h"
#include "game/data/upgrades.h"
#include "game/presentation/audio/audio_player.h"
#include "game/profile/player_info.h"
#include "game/shop/purchases/price_tag.h"
#include "game/ui/kit/amount_text.h"

namespace play {

DEFINE(BuyButtonIngame)

void BuyButtonIngame::Reload(bool) {
  const Upgrade& upgrade = Upgrades::upgrades().at(type);
  const int tier = PlayerInfo::Instance().GetCurrentTier(type);
  // Tiers count from 0: with 5 tiers, tier 4 is the last. Returning early below keeps getPrice
  // from being asked for a tier that doesn't exist.
  const bool isLast = tier >= upgrade.numberOfTiers - 1;
  if (showGo) showGo->SetActive(false);
  if (buyGo) buyGo->SetActive(!isLast);
  if (hideGo) hideGo->SetActive(isLast);
  if (btnCollider) btnCollider->SetEnabled(!isLast);
  if (isLast) return;
  const int price = upgrade.getPrice(tier + 1);
  if (PriceTag* tag = priceLbl->GetAbove<PriceTag>(true)) tag->Show(Currency::Coins, price);
  else priceLbl->SetText(AmountText(price));
}

// The button passes itself along, and a successful purchase comes back through PurchaseSuccessful.
void BuyButtonIngame::OnClick() { PurchaseHandler::PurchaseUpgradeTiers(type, false, *this); }

void BuyButtonIngame::reward() {
  PlayerInfo::Instance().UseFreeUpgrade();
  PurchaseHandler::PurchaseUpgradeFreeTiers(type);
  AfterUpgrade();
}

void BuyButtonIngame::AfterUpgrade() {
  if (upgradePs) upgradePs->Play();
  AudioPlayer::Instance().PlaySound("UI_upgrades_props_line", glm::vec3(0));  // lets the previous sound finish
  if (btnCollider) btnCollider->SetEnabled(false);                            // a double tap buys only one tier
  Start(ReloadAfterEffect());
}

Routine BuyButtonIngame::ReloadAfterEffect() {
  co_await Seconds(0.8);
  // Also makes the button touchable again, unless the last tier has been reached.
  Reload(false);
}

}  // namespace play
