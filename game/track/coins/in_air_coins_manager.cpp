/*
 * Lays the trail of coins for a flight, spread over several frames. Spawn starts the routine
 * PlaceTrail, which steps along the track and at each step either borrows a coin from CoinPool or
 * lets PlaceToken show a token. The borrowed coins gather in `coins_` until ReleaseCoins stops the
 * routine and hands them back.
 */
#include "game/track/coins/in_air_coins_manager.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/frame_rate_independence.h"
#include "engine/core/maths.h"
#include "engine/core/object.h"
#include "engine/core/random.h"
#include "engine/core/the_one.h"
#include "game/run/states/flypack.h"
#include "game/season/campaigns/collect_upgrade.h"
#include "game/season/campaigns/collect_upgrade_manager.h"
#include "game/track/coins/coin_pool.h"
#include "game/track/laying/track_controller.h"

namespace play {

DEFINE(InAirCoinsManager)

InAirCoinsManager* InAirCoinsManager::Instance() { return TheOne<InAirCoinsManager>(); }

void InAirCoinsManager::Created() {
  coins_.reserve(256);  // for the longest flight
  chosen_.reserve(1);
  for (const Ref<CollectUpgrade>& holder : collects) holder->InitializeRandomizer();
}

void InAirCoinsManager::Spawn(float startZ, float length, float height) {
  placing_ = Start(PlaceTrail(startZ, length, height));
}

/// Each stretch of the trail stays in its lane, then bends into the lane of the next stretch.
Routine InAirCoinsManager::PlaceTrail(float startZ, float length, float height) {
  const TrackController& track = *TrackController::Instance();
  const float changeLength = Flypack::Instance()->characterChangeTrackLength;
  const auto& collection = CollectUpgradeManager::Instance().rolePack;
  // A length of 1100 gives a spacing of 550, and 3300 gives 1100. Beyond 6600 it is a sixth of the
  // length.
  const float tokenSpacing = length / std::clamp(length / 1100, 2.0f, 6.0f);
  float distance = 0, stretchEnd = 0, lastX = 0;
  float lastToken = 400;  // there is no token here, but the first one keeps `tokenSpacing` from this distance
  std::size_t tokens = 0;
  SpreadWork work(1);
  for (int lane = 1, next = 1; distance < length; lane = next) {
    next = std::clamp(lane + random.From(-1).UpTo(1), 0, track.NumberOfTracks() - 1);
    stretchEnd += stayInTrackDistance + changeLength;
    for (; distance < std::min(stretchEnd, length); distance += coinDistance) {
      // The last argument rises from 0 to 1 over the final `changeLength` of the stretch: if that
      // is 100 and the stretch ends at 160, it is 0.5 at 110.
      const float x =
          SmoothStep(track.GetTrackX(lane), track.GetTrackX(next), 1 - (stretchEnd - distance) / changeLength);
      const glm::vec3 position = track.GetPosition(x, startZ + distance) + glm::vec3(0, height, 0);
      // A new x means that the trail is changing lane. With a length of 3300, the first token
      // comes after 1500 and the second after 2600, so a third doesn't fit.
      if (x != lastX && distance > lastToken + tokenSpacing && tokens < collects.size() && collection &&
          collection->Check()) {
        PlaceToken(*collects[tokens++], position);
        lastToken = distance;
      } else {
        CoinPool::Instance()->PlaceCoin(coins_, position);
      }
      lastX = x;
      if (work.FillsFrame()) co_await NextFrame();
    }
  }
}

void InAirCoinsManager::PlaceToken(CollectUpgrade& holder, const glm::vec3& position) {
  holder.object().SetPosition(position);
  // PerformRandomizer appends, so the tokens of the previous place have to go first.
  chosen_.clear();
  holder.PerformRandomizer(chosen_);
  for (Object* token : chosen_) {
    token->SetActive(true);
    token->Get<TrackObject>()->Activate();
  }
}

/// Also cancels the coins that haven't been placed yet.
void InAirCoinsManager::ReleaseCoins() {
  // Has to come before the release, or the routine would go on borrowing coins afterwards.
  Stop(placing_);
  if (!coins_.empty()) CoinPool::Instance()->Release(coins_);
  for (const Ref<CollectUpgrade>& holder : collects)
    for (Object* token : holder->object().children()) {
      if (token->active()) token->Get<TrackObject>()->Deactivate();
      token->SetActive(false);
    }
}

}  // namespace play
