/*
 * Shows what a purchase contains and what it costs, and starts that purchase. Refresh and Pay use
 * the same billId, so the card and the order refer to the same product.
 */
#include "game/shop/offers/a_pay_helper.h"

#include "engine/core/fields.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"
#include "game/data/characters.h"
#include "game/profile/player_info.h"
#include "game/progression/rewards/reward_icon.h"
#include "game/shop/purchases/billing.h"
#include "game/shop/purchases/in_app_data.h"
#include "game/shop/purchases/purchase_grants.h"

namespace play {

DEFINE(APayHelper)

namespace {

const std::string& FaceOf(CharacterType type) { return Characters::characterData().at(type).buttonIconSpriteName; }

std::string PortraitOf(const PurchaseGrant& grant) {
  if (grant.character != CharacterType::none) return FaceOf(grant.character);
  // Without a character of its own, the grant shows the first purchase's bonus character until the
  // player has unlocked it, and "gift" after that.
  const bool withBonus = !PlayerInfo::Instance().IsUnlockCharacterType(PurchaseGrant::firstPurchaseBonus);
  return withBonus ? FaceOf(PurchaseGrant::firstPurchaseBonus) : "gift";
}

}  // namespace

void APayHelper::Refresh() {
  // There is no fallback here: billId must belong to a known grant.
  const PurchaseGrant grant = PurchaseGrant::For({.billId = billId}).value();
  if (portrait) portrait->SetSprite(PortraitOf(grant));

  std::size_t used = 0;
  // Goods come first, then the board. Two goods and a board fill cells 0 to 2, and any further
  // cells are switched off below. The layout needs enough cells, because at() throws beyond the
  // last.
  for (const FreeRewardManager::Award& award : grant.goods) reward.at(used++)->Show(award.type, award.amount);
  if (grant.board != HelmType::notset) reward.at(used++)->Show("board_" + ToString(grant.board), 1);
  for (std::size_t i = 0; i < reward.size(); ++i) reward[i]->object().SetActive(i < used);
  priceLbl->SetText(InAppData::PriceOf(billId));
}

void APayHelper::Pay() { Billing::Buy({.billId = billId}); }

}  // namespace play
