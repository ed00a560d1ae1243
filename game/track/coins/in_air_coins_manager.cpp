#include "game/track/coins/in_air_coins_manager.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/object.h"
#include "engine/core/random.h"
#include "engine/core/the_one.h"
#include "game/run/states/flypack.h"
#include "game/track/coins/coin_pool.h"
#include "game/track/laying/track_controller.h"

namespace play {

DEFINE(InAirCoinsManager)

InAirCoinsManager* InAirCoinsManager::Instance() { return TheOne<InAirCoinsManager>(); }

void InAirCoinsManager::Spawn(float startZ, float length, float height) {
  const TrackController& track = *TrackController::Instance();
  const float change = Flypack::Instance()->characterChangeTrackLength;
  curve_ = {};
  int lane = 1;
  for (float z = startZ; z < startZ + length; z += stayInTrackDistance + change) {
    curve_.Add(z, track.GetTrackX(lane));
    curve_.Add(z + stayInTrackDistance, track.GetTrackX(lane));
    lane = std::clamp(lane + random.From(-1).UpTo(1), 0, track.NumberOfTracks() - 1);
    curve_.Add(z + stayInTrackDistance + change, track.GetTrackX(lane));
  }
  placing_ = Start(MoveCoins(startZ, length, height));
}

/// One a frame.
Routine InAirCoinsManager::MoveCoins(float startZ, float length, float height) {
  for (float z = startZ; z < startZ + length; z += coinDistance) {
    CoinPool::Instance()->Place(coins_,
                                TrackController::Instance()->GetPosition(curve_(z), z) + glm::vec3(0, height, 0));
    co_await NextFrame();
  }
}

/// Also those that would still come.
void InAirCoinsManager::ReleaseCoins() {
  Stop(placing_);
  if (!coins_.empty()) CoinPool::Instance()->Release(coins_);
}

}  // namespace play
