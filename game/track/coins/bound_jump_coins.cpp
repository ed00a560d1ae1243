/*
 * Lays borrowed coins along a parabola as children of the object, and returns them to the pool on
 * deactivation. An active line is also listed with the manager, which can empty all listed lines
 * at once. The pool and the manager must both exist before a line is activated.
 */
#include "game/track/coins/bound_jump_coins.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/core/object.h"
#include "engine/core/the_one.h"
#include "game/track/coins/coin_pool.h"

namespace play {

DEFINE(BoundJumpCoins)
DEFINE(BoundJumpCoinManager)

void BoundJumpCoins::Created() {
  if (!CoinPool::Instance()) return LogWarning("The PoolManager has not a Coin spawnPool!!!", this);
  BaseO::Created();
  // Both end rows count: 3 to 10 makes 8. The lower limit of 0 keeps a reversed range from
  // becoming a huge unsigned size.
  coins_.reserve(static_cast<std::size_t>(std::max(endRowPosition - startRowPosition + 1, 0)));
}

/// Borrows its coins once now, so that the object's list of children needn't grow during a run.
void BoundJumpCoins::Started() {
  if (!coins_.empty() || !CoinPool::Instance()) return;
  OnActivate();
  OnDeactivate();
}

void BoundJumpCoins::OnActivate() {
  for (int row = startRowPosition; row <= endRowPosition; ++row) {
    if (row == randomPickupPosition) continue;
    // Row 9 of 18 gives 0.5: the coin is at the full `jumpHeight` and halfway along
    // `jumpDistance`.
    const float progress = static_cast<float>(row) / static_cast<float>(rows);
    TrackObject& coin = CoinPool::Instance()->GetCoin();
    coin.object().SetParent(&object());
    coin.object().SetLocalPosition({coinX(progress) * deltaX,
                                    4 * progress * (1 - progress) * jumpHeight + object().localPosition().y,
                                    progress * jumpDistance});
    coin.object().SetLocalScale(1);
    coin.Activate();
    coins_.emplace_back(coin);
  }
  BoundJumpCoinManager::Instance()->Add(*this);
}

void BoundJumpCoins::OnDeactivate() {
  BoundJumpCoinManager::Instance()->Remove(*this);
  RemoveCoins();
}

void BoundJumpCoins::RemoveCoins() { CoinPool::Instance()->Release(coins_); }

void BoundJumpCoins::ToggleCoinVisibility(bool active) {
  for (const Ref<TrackObject>& coin : coins_) active ? coin->Activate() : coin->Deactivate();
}

// ---- BoundJumpCoinManager

BoundJumpCoinManager* BoundJumpCoinManager::Instance() { return TheOne<BoundJumpCoinManager>(); }

void BoundJumpCoinManager::Remove(BoundJumpCoins& line) { std::erase(placed_, &line); }

void BoundJumpCoinManager::ClearTopLevelLines() {
  // RemoveCoins leaves `placed_` alone, so the loop can call it. A later OnDeactivate finds no
  // coins and no entry, which does no harm.
  for (const Ref<BoundJumpCoins>& line : placed_) line->RemoveCoins();
  Reset();
}

}  // namespace play
