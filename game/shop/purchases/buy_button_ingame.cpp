#include "game/shop/purchases/buy_button_ingame.h"

#include "engine/core/fields.h"
#include "engine/widgets/controls/touch_area.h"
#include "engine/widgets/text/label.h"
#include "game/data/upgrades.h"
#include "game/profile/player_info.h"
#include "game/ui/kit/amount_text.h"

namespace play {

DEFINE(BuyButtonIngame)

void BuyButtonIngame::Reload(bool) {
  const Upgrade& upgrade = Upgrades::upgrades().at(type);
  const int tier = PlayerInfo::Instance().GetCurrentTier(type);
  const bool isLast = tier >= upgrade.numberOfTiers - 1;
  if (showGo) showGo->SetActive(false);
  if (buyGo) buyGo->SetActive(!isLast);
  if (hideGo) hideGo->SetActive(isLast);
  if (btnCollider) btnCollider->SetEnabled(!isLast);
  if (!isLast) priceLbl->SetText(AmountText(upgrade.getPrice(tier + 1)));
}

}  // namespace play
