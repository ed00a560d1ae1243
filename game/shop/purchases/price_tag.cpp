/*
 * Draws an amount with its currency icon and keeps the mark for a lack in step with the player's
 * balance. `Show` stores currency and amount, and `ShowLack` compares them with the balance from
 * `purses`, at once and again in each `LateStep`.
 */
#include "game/shop/purchases/price_tag.h"

#include "engine/content/styles.h"
#include "engine/core/enum_array.h"
#include "engine/core/fields.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"
#include "game/profile/player_info.h"
#include "game/progression/rewards/reward_icon.h"
#include "game/season/campaigns/collect_upgrade_manager.h"
#include "game/ui/kit/amount_text.h"
#include "game/ui/ui_base_screen.h"

namespace play {

DEFINE(PriceTag)

namespace {

// Without a shown campaign pack the balance counts as 0.
int CampaignTokens() {
  const CollectUpgradeManager& campaigns = CollectUpgradeManager::Instance();
  const CollectUpgradeManager::Pack* pack = campaigns.GetShownRolePack();
  return pack ? campaigns.GetTokens(pack->title) : 0;
}

struct Purse {
  RewardType shownAs;
  int (*balance)();
};
// The entries must follow the order of the `Currency` enumerators, because the currency is the
// index.
const EnumArray<Currency, Purse> purses{
    {RewardType::coins, [] { return PlayerInfo::Instance().amountOfCoins(); }},
    {RewardType::keys, [] { return PlayerInfo::Instance().amountOfKeys(); }},
    {RewardType::daibi, [] { return PlayerInfo::Instance().amountOfDaibi(); }},
    {RewardType::collect, CampaignTokens},
};

}  // namespace

void PriceTag::Show(Currency currency, int amount) {
  currency_ = currency;
  amount_ = amount;
  label->SetText(AmountText(amount));
  icon->SetSprite(RewardIcon::SpriteOf(purses[currency].shownAs));
  ShowLack();
}

// A price of 0 or less is affordable without a look at the balance.
bool PriceTag::affordable() const { return amount_ <= 0 || purses[currency_].balance() >= amount_; }

void PriceTag::ShowLack() {
  const bool lacks = !affordable();
  // The mark itself serves as the remembered state, so the style is applied only when the answer
  // changes.
  if (lacks == lack->active()) return;
  // A purchase often closes the popup. Its price must not turn red after the player has paid it.
  if (const UIBaseScreen* screen = GetAbove<UIBaseScreen>(); screen && screen->isClosing()) return;
  lack->SetActive(lacks);
  ApplyStyle(*label, lacks ? "priceLacking" : "priceAffordable");
}

}  // namespace play
