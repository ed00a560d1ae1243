/*
 * Borrows the coins of a spring jump from CoinPool, one by one or in rows, and keeps them in one
 * list so that ReleaseCoins can return them together.
 */
#include "game/track/coins/jump_coins_manager.h"

#include "engine/core/global.h"
#include "engine/core/object.h"
#include "game/track/coins/coin_pool.h"
#include "game/track/laying/track_controller.h"

namespace play {

JumpCoinsManager& JumpCoinsManager::Instance() {
  static Global<JumpCoinsManager> instance;
  return *instance;
}

void JumpCoinsManager::placeRow(float z, float height) {
  for (const float x : {0.0f, 20.0f, 40.0f})
    MoveCoin(TrackController::Instance()->GetPosition(x, z) + glm::vec3(0, height, 0));
}

void JumpCoinsManager::MoveCoin(const glm::vec3& position) { CoinPool::Instance()->PlaceCoin(coins_, position); }

void JumpCoinsManager::ReleaseCoins() {
  // Without coins the pool isn't needed, and its Instance() may be null.
  if (!coins_.empty()) CoinPool::Instance()->Release(coins_);
}

}  // namespace play
