/*
 * Lends coins for the track and takes them back, so that few have to be created during a run. Idle
 * coins wait in `coins_`, far below the world; a copy of the prefab is made when none is left, and
 * a routine destroys idle ones at intervals. Whoever borrows a coin must return it exactly once,
 * because Put doesn't check for duplicates. The pool also turns the registered pickups at each
 * step.
 */
#include "game/track/coins/coin_pool.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/object.h"
#include "engine/core/the_one.h"
#include "game/run/runner/character.h"
#include "game/track/laying/track_object.h"
#include "game/track/pickups/pickup_rotate.h"

namespace play {

DEFINE(CoinPool)

namespace {

constexpr float outOfSight = -1000;

}  // namespace

CoinPool* CoinPool::Instance() { return TheOne<CoinPool>(); }

void CoinPool::Created() {
  // Coins that are already children of the pool form the first stock.
  for (Object* child : object().children())
    if (TrackObject* coin = child->Get<TrackObject>()) coins_.emplace_back(coin);
  activeRotatePickups_.reserve(coins_.size() + 64);
}

void CoinPool::Enabled() { Start(CleanUp()); }

Routine CoinPool::CleanUp() {
  while (enabled()) {
    const int idle = static_cast<int>(coins_.size()),
              first = std::max(0, idle - std::min(idle, numDeletedPerCleanup) - 1);
    // Without idle coins the loop would start at -1, so it does nothing. Coins leave from the
    // back, while GetCoin lends from the front.
    for (int i = idle - 1; i >= first; --i) {
      Destroy(&coins_.back()->object());
      coins_.pop_back();
    }
    co_await Seconds(cleanupIntervalInSeconds);
  }
}

// ---- lending

TrackObject& CoinPool::GetCoin() {
  if (coins_.empty())
    coins_.emplace_back(CopyAt(*coinPrefab->root, {0, outOfSight, 0}, {1, 0, 0, 0}, &object()).Get<TrackObject>());
  // This refers to the coin itself, not to its entry in the list, so it stays valid after the
  // erase.
  TrackObject& coin = *coins_.front();
  coins_.erase(coins_.begin());
  coin.object().SetActive(true);
  // Counts the loan and keeps the highest number ever lent at once. Put lowers only the current
  // count.
  numberOfActiveCoins_high = std::max(numberOfActiveCoins_high, ++numberOfActiveCoins);
  return coin;
}

void CoinPool::PlaceCoin(std::vector<Ref<TrackObject>>& coins, const glm::vec3& position, const glm::quat& rotation) {
  TrackObject& coin = GetCoin();
  coin.object().SetRotation(rotation);
  coin.object().SetPosition(position);
  coin.object().SetLocalScale(1);
  coin.Activate();
  coins.emplace_back(coin);
}

void CoinPool::Put(TrackObject& coin) {
  Object& thing = coin.object();
  // Some borrowers, such as BoundJumpCoins, make the coin their own child, so it has to come back
  // under the pool here. The caller deactivates the coin beforehand, as Release does.
  thing.SetParent(&object(), true);
  const glm::vec3 position = thing.position();
  thing.SetPosition({position.x, outOfSight, position.z});
  thing.SetRotation({1, 0, 0, 0});
  coins_.emplace_back(coin);
  --numberOfActiveCoins;
}

void CoinPool::Release(std::vector<Ref<TrackObject>>& coins) {
  for (const Ref<TrackObject>& coin : coins) {
    if (!coin) continue;
    coin->Deactivate();
    Put(*coin);
  }
  // With the list emptied, a second Release does nothing.
  coins.clear();
}

// ---- rotation

void CoinPool::AddActiveRotatePickups(PickupRotate& pickup) {
  // A pickup listed twice would be turned twice in each step.
  if (std::ranges::find(activeRotatePickups_, &pickup) == activeRotatePickups_.end())
    activeRotatePickups_.emplace_back(pickup);
}
void CoinPool::RemoveActiveRotatePickups(PickupRotate& pickup) { std::erase(activeRotatePickups_, &pickup); }

/// Pickups behind the runner don't turn. They stay in the list, because a crash in the first run puts the runner back
/// in front of them.
void CoinPool::Step() {
  constexpr float visibleBehind = 50;
  const Character* runner = Character::Instance();
  if (!runner) return;
  for (std::size_t i = 0; i < activeRotatePickups_.size(); ++i) {
    PickupRotate* pickup = activeRotatePickups_[i].get();
    // With the runner at z = 300, pickups turn from z = 250 onwards.
    if (pickup && pickup->Z() + visibleBehind >= runner->z) pickup->PhasedRotate();
  }
}

}  // namespace play
