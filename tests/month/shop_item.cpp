/*
 * Finds the cheapest runner or board that is still locked, active and within the player's level,
 * among those whose price tag is in the given currency.
 */
#include "tests/month/shop_item.h"

#include "game/data/characters.h"
#include "game/data/helmets.h"
#include "game/profile/player_info.h"
#include "game/track/powerups/helmet_manager.h"

namespace play {

ShopItem CheapestItem(Currency currency) {
  const PlayerInfo& player = PlayerInfo::Instance();
  ShopItem cheapest;
  const auto consider = [&](auto type, int level, bool isBoard) {
    const Price price = PriceOf(type);
    // The comparison is strict, so of two equal prices the first one met stays, and runners are
    // met before boards.
    if (price.currency == currency && level <= player.amountOfLevel() && price.amount < cheapest.price)
      cheapest = {ToString(type), price.amount, isBoard};
  };
  for (const auto& [type, row] : Characters::characterData())
    if (!player.IsUnlockCharacterType(type) && player.isCharacterActive(type)) consider(type, row.Level, false);
  for (const auto& [type, row] : Helmets::helmData())
    if (!HelmetManager::isHelmetUnlocked(type) && HelmetManager::isHelmActive(type)) consider(type, row.level, true);
  return cheapest;
}

}  // namespace play
