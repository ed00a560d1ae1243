/*
 * Finds the cheapest locked and active runner or board within the player's level, taking price and
 * currency straight from the rows of the two tables.
 */
#include "tests/month/wares.h"

#include "game/data/characters.h"
#include "game/data/helmets.h"
#include "game/profile/player_info.h"
#include "game/track/powerups/helmet_manager.h"

namespace play {

Ware CheapestWare(Currency currency) {
  const PlayerInfo& player = PlayerInfo::Instance();
  Ware cheapest;
  const auto consider = [&](const Ware& ware, std::string_view soldFor, int level) {
    // A currency other than coins and keys is looked up as "charge". A row with any other word
    // fits no currency and is never offered.
    const bool fits = soldFor == (currency == Currency::Coins  ? "coins"
                                  : currency == Currency::Keys ? "keys"
                                                               : "charge");
    // Equal prices keep the earlier ware, so a runner wins over a board.
    if (fits && level <= player.amountOfLevel() && ware.price < cheapest.price) cheapest = ware;
  };
  for (const auto& [type, row] : Characters::characterData())
    if (!player.IsUnlockCharacterType(type) && player.isCharacterActive(type))
      consider({Text(type), row.Price}, Text(row.unlockType), row.Level);
  for (const auto& [type, row] : Helmets::helmData())
    if (!HelmetManager::isHelmetUnlocked(type) && HelmetManager::isHelmActive(type))
      consider({Text(type), row.price, true}, Text(row.unlockType), row.level);
  return cheapest;
}

}  // namespace play
