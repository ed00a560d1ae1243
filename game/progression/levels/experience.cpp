/*
 * Does the arithmetic of levels on plain values, with prices from LevelExpManager; the profile is
 * only read.
 */
#include "game/progression/levels/experience.h"

#include <algorithm>

#include "engine/core/numbers.h"
#include "game/profile/player_info.h"
#include "game/progression/levels/level_exp_manager.h"

namespace play {

Experience Experience::OfPlayer() {
  const PlayerInfo& player = PlayerInfo::Instance();
  return {player.amountOfLevel(), player.amountOfExp()};
}

// At least 1, so that callers can divide by it. TryLevelUp() uses the raw price instead and
// refuses one that isn't positive, which keeps the loop in Plus() from running forever.
int Experience::needed() const { return std::max(Truncate(LevelExpManager::GetNeededExp(level)), 1); }

bool Experience::TryLevelUp() {
  const int price = Truncate(LevelExpManager::GetNeededExp(level));
  if (price <= 0 || points < price) return false;
  // At the top level, the remainder is below the price, so the next call returns false.
  points = level < topLevel ? points - price : points % price;
  level = std::min(level + 1, topLevel);
  return true;
}

Experience Experience::Plus(int more) const {
  // The sum is made in 64 bits and then clamped, so a huge reward can't overflow. With the
  // built-in bands, level 1 with 130 points pays 50 and then 79, and ends at level 3 with 1 point.
  Experience sum{level, ClampToInt(std::int64_t{points} + more)};
  while (sum.TryLevelUp()) continue;
  // Each step down refunds the price of the level it returns to. With the built-in bands, level 3
  // with -20 points becomes level 2 with 59. At level 1 a remaining debt is dropped.
  while (sum.points < 0 && sum.level > 1) {
    --sum.level;
    sum.points += sum.needed();
  }
  sum.points = std::max(sum.points, 0);
  return sum;
}

}  // namespace play
