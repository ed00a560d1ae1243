/*
 * Keeps the current run's share of the unclaimed coins up to date, and moves the whole unclaimed
 * sum to the balance on a claim.
 */
#include "game/run/run_coins.h"

#include <utility>

#include "engine/core/numbers.h"
#include "game/profile/player_info.h"
#include "game/profile/save_together.h"
#include "game/progression/bonds/characters_entanglement_controller.h"
#include "game/run/game_stats.h"

namespace play {

int RunCoins::WithBonus(int coins) {
  // With a bond of 15, 10 coins give (15 + 200) * 10 * 0.01 = 21.5, cut to 21.
  constexpr float percent = 100 * factor;
  const auto bond = static_cast<float>(CharactersEntanglementController::Bonus(EntanglementAbility::CoinBoost));
  return Truncate((bond + percent) * static_cast<float>(coins) * 0.01f);
}

void RunCoins::Save() {
  GameStats& run = GameStats::Instance();
  PlayerInfo& player = PlayerInfo::Instance();
  // If 100 coins are unclaimed, 40 of them from the last call, a new worth of 60 gives 100 - 40 +
  // 60 = 120.
  const int worth = WithBonus(run.coins());
  player.unclaimedCoins.Set(
      ClampToInt(std::int64_t{player.unclaimedCoins()} - std::exchange(run.savedCoins, worth) + worth));
}

int RunCoins::Claim(int extra) {
  PlayerInfo& player = PlayerInfo::Instance();
  const int coins = ClampToInt(std::int64_t{player.unclaimedCoins()} + extra);
  if (coins <= 0) return 0;
  player.unclaimedCoins.Set(0);
  player.Add(Currency::Coins, coins);
  SaveTogether();
  return coins;
}

}  // namespace play
