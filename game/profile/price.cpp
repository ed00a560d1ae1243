/*
 * Prices characters, outfits and helmets from the data tables by mapping each row's unlock type to
 * the currency that pays for it. An unlock type without a currency keeps its amount but leaves
 * `currency` at nullopt. A type missing from its table makes `at` throw.
 */
#include "game/profile/price.h"

#include "game/data/character_themes.h"
#include "game/data/helmets.h"
#include "game/season/campaigns/collect_upgrade_manager.h"

namespace play {

namespace {

/// An item that isn't in any collection can't be bought.
Price InTokensOf(const CollectUpgradeManager::Collect* collection, int amount) {
  // `campaign` is only a view, so the title must outlive the returned Price.
  return collection ? Price{Currency::CampaignTokens, amount, collection->title} : Price{{}, amount};
}

}  // namespace

Price PriceOf(CharacterType type, int outfit) {
  const Characters::Model& row = Characters::characterData().at(type);
  // A theme, if found, replaces both the price and the unlock type of the character's row, so the
  // two are never mixed.
  const CharacterTheme* theme = CharacterThemes::GetThemeForCharacter(type, outfit);
  const int amount = theme ? theme->price : row.Price;
  switch (theme ? theme->unlockType : row.unlockType) {
    case CharacterUnlockType::coins: return {Currency::Coins, amount};
    case CharacterUnlockType::keys: return {Currency::Keys, amount};
    case CharacterUnlockType::charge: return {Currency::EventTokens, amount};
    case CharacterUnlockType::collect: return InTokensOf(CollectUpgradeManager::GetRoleCollect(type), amount);
    default: return {{}, amount};
  }
}

Price PriceOf(HelmType type) {
  const Helmets::Helm& board = Helmets::helmData().at(type);
  switch (board.unlockType) {
    case HelmUnlockType::coins: return {Currency::Coins, board.price};
    case HelmUnlockType::keys: return {Currency::Keys, board.price};
    case HelmUnlockType::collect: return InTokensOf(CollectUpgradeManager::GetHelmCollect(type), board.price);
    default: return {{}, board.price};
  }
}

}  // namespace play
