#include "game/track/coins/in_air_coins_manager.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/maths.h"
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
  placing_ = Start(MoveCoins(startZ, length, height));
}

/// One a frame. Each stretch keeps to its lane and then bends into that of the next.
Routine InAirCoinsManager::MoveCoins(float startZ, float length, float height) {
  const TrackController& track = *TrackController::Instance();
  const float change = Flypack::Instance()->characterChangeTrackLength;
  float way = 0, stretchEnd = 0;
  for (int lane = 1, next = 1; way < length; lane = next) {
    next = std::clamp(lane + random.From(-1).UpTo(1), 0, track.NumberOfTracks() - 1);
    stretchEnd += stayInTrackDistance + change;
    for (; way < std::min(stretchEnd, length); way += coinDistance) {
      const float x = SmoothStep(track.GetTrackX(lane), track.GetTrackX(next), 1 - (stretchEnd - way) / change);
      CoinPool::Instance()->Place(coins_, track.GetPosition(x, startZ + way) + glm::vec3(0, height, 0));
      co_await NextFrame();
    }
  }
}

/// Also those that would still come.
void InAirCoinsManager::ReleaseCoins() {
  Stop(placing_);
  if (!coins_.empty()) CoinPool::Instance()->Release(coins_);
}

}  // namespace play
