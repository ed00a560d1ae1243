/*
 * Defines what a collection's tokens can buy and carries out the purchase. Buy checks ownership
 * and the token count, takes the tokens, hands over the goods through Give and saves at the end.
 * The character and the board come from the collection that is passed in, so one table serves all
 * collections. The coin entry also sets the rate at which leftover tokens are exchanged when a new
 * collection begins.
 */
#include "game/season/campaigns/exchange.h"

#include <algorithm>

#include "engine/core/clock.h"
#include "engine/core/text.h"
#include "game/data/characters.h"
#include "game/data/helmets.h"
#include "game/data/language_key.h"
#include "game/data/strings.h"
#include "game/profile/player_info.h"
#include "game/profile/price.h"
#include "game/profile/save_together.h"
#include "game/progression/chests/open_box_popup.h"
#include "game/progression/notices/ui_slider_in_controller.h"
#include "game/progression/rewards/character_tokens.h"
#include "game/progression/rewards/free_reward_manager.h"
#include "game/shop/purchases/purchase_grants.h"
#include "game/track/powerups/helmet_manager.h"

namespace play {

namespace {

// clang-format off
constexpr Exchange exchanges[] = {
    {RewardType::bp_role,          1,   0, LanguageKey::NULL_},
    {RewardType::bp_helmet,        1,   0, LanguageKey::NULL_},
    {RewardType::SliverChest,      1, 300, LanguageKey::BOX_NAME_SILVER},
    {RewardType::kenzoSymbol,      1, 120, LanguageKey::UI_MYSTERY_BOX_LEE_S},
    {RewardType::wembrastSymbol,   1, 120, LanguageKey::UI_MYSTERY_BOX_WEMBRAST_S},
    {RewardType::keys,             1,  35, LanguageKey::ListTitle_label_04,        "get_gems_collect"},
    {RewardType::coins,          300,  10, LanguageKey::ListTitle_label_03,        "get_coins_collect"},
};
// clang-format on

void GiveAndCelebrate(const PurchaseGrant& grant) {
  grant.Give(0);
  grant.Celebrate(false);
}

void Give(const Exchange& exchange, const Exchange::Collect& collect) {
  switch (exchange.goods) {
    case RewardType::bp_role: return GiveAndCelebrate({.character = collect.characterType, .bonusApplies = false});
    case RewardType::bp_helmet:
      GiveAndCelebrate({.board = collect.helmetType, .bonusApplies = false});
      // A bought board is also put on at once.
      return PlayerInfo::Instance().currentHelmet.Set(collect.helmetType);
    // Opens a single chest whatever the entry's amount says, so that amount has to stay 1.
    case RewardType::SliverChest: return OpenBoxPopup::Open(ChestType::Sliver);
    default:
      return FreeRewardManager::SetRewardType(exchange.goods, exchange.event.empty() ? "" : "collect", exchange.event,
                                              exchange.amount);
  }
}

}  // namespace

std::span<const Exchange> Exchange::All() { return exchanges; }

int Exchange::InCoins(int tokens) {
  // The table needs an entry for coins, because the result of the search is used without a check.
  const Exchange& forCoins = *std::ranges::find(exchanges, RewardType::coins, &Exchange::goods);
  // Divides first, so only full groups count: 47 tokens at 10 for 300 coins give 4 * 300 = 1200,
  // and 9 tokens give 0.
  return tokens / forCoins.price * forCoins.amount;
}

// The 0 in the table's first two entries is never charged; their price comes from the character or
// the board.
int Exchange::PriceIn(const Collect& collect) const {
  if (goods == RewardType::bp_role) return PriceOf(collect.characterType).amount;
  return goods == RewardType::bp_helmet ? PriceOf(collect.helmetType).amount : price;
}

const std::string& Exchange::name(const Collect& collect) const {
  if (goods == RewardType::bp_role) return Strings::Get(Characters::characterData().at(collect.characterType).name);
  return Strings::Get(goods == RewardType::bp_helmet ? Helmets::helmData().at(collect.helmetType).name : nameKey);
}

bool Exchange::IsOwned(const Collect& collect) const {
  if (goods == RewardType::bp_helmet) return HelmetManager::isHelmetUnlocked(collect.helmetType);
  // Tokens of a runner count as owned once that runner is complete. Goods for which CharacterOf
  // gives none can be bought again and again.
  const CharacterType character = goods == RewardType::bp_role ? collect.characterType : CharacterOf(goods);
  return character != CharacterType::none && PlayerInfo::Instance().IsCollectionComplete(character);
}

void Exchange::Buy(const Collect& collect) const {
  if (IsOwned(collect)) return;
  const int tokens = PriceIn(collect);
  // Having exactly the price is enough: with 300 tokens, a chest for 300 leaves 0.
  if (CollectUpgradeManager::GetTokens(collect.title) < tokens)
    return UISliderInController::OnErrorMessage(
        Format(Strings::Get(LanguageKey::NOT_ENOUGH_UNLOCK_TIP), Strings::Get(collect.key)));
  // Nothing has been changed up to here, so a refused purchase costs nothing.
  CollectUpgradeManager::AddTokens(collect.title, -tokens);
  Give(*this, collect);
  PlayerInfo::Instance().collectPopupClick.Set(clock.local().midnight());
  // Comes last, when the tokens, the goods and the day of the purchase have all been updated.
  SaveTogether();
}

}  // namespace play
