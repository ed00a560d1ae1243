/*
 * Writes balances and prop stocks straight into the player's profile. Balances go in as text
 * through the value's key, so the dirty flag and the change callbacks have to be set off by hand.
 */
#include "dev/stories/belongings.h"

#include "game/profile/player_info.h"

namespace play {

void SetBalance(Currency currency, int amount) {
  constexpr PlayerInfoKey keys[] = {PlayerInfoKey::AmountOfCoins, PlayerInfoKey::AmountOfKeys,
                                    PlayerInfoKey::AmountOfDaibi};  // in the order of Currency
  FindProfileValue(keys[static_cast<std::size_t>(currency)])->FromText(ToString(amount));
  PlayerInfo& player = PlayerInfo::Instance();
  player.dirty = true;
  player.onCoinsChanged();
  player.onKeysChanged();
}

void SetStock(PropType type, int amount) {
  PlayerInfo& player = PlayerInfo::Instance();
  while (player.GetUpgradeAmount(type) > std::max(amount, 0)) player.UseUpgrade(type);
  // Adds only what is lacking: from 2 to 5 it adds 3. From 5 to 2 the loop has already used up
  // three, and this adds 0.
  player.IncreaseUpgradeAmount(type, amount - player.GetUpgradeAmount(type));
}

ProfileValueBase* FindProfileValue(PlayerInfoKey key) {
  const std::vector<ProfileValueBase*>& all = PlayerInfo::Instance().all;
  const auto found = std::ranges::find(all, key, &ProfileValueBase::key);
  return found == all.end() ? nullptr : *found;
}

}  // namespace play
