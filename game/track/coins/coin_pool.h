#pragma once

#include <glm/gtc/quaternion.hpp>
#include <glm/vec3.hpp>
#include <vector>

#include "engine/content/assets.h"
#include "engine/core/component.h"

namespace play {

class PickupRotate;
class TrackObject;

/// Lends out coins, and rotates all coins and pickups on the track.
class CoinPool : public Component {
 public:
  COMPONENT(CoinPool, coinPrefab, numDeletedPerCleanup, cleanupIntervalInSeconds)
  Asset<Template> coinPrefab;    // copied when the pool is empty
  int numDeletedPerCleanup = 4;  // each cleanup destroys one idle coin more than this; -1: none
  float cleanupIntervalInSeconds = 5;

  static CoinPool* Instance();  // null if no loaded scene has one

  /// Lends a coin. The caller sets its position, then calls its TrackObject::Activate.
  TrackObject& GetCoin();
  /// Lends a coin that is already in position and active, and adds it to `coins`.
  void PlaceCoin(std::vector<Ref<TrackObject>>& coins, const glm::vec3& position,
                 const glm::quat& rotation = {1, 0, 0, 0});
  void Put(TrackObject& coin);  // takes back a deactivated coin
  /// Deactivates the coins, takes them back and empties the list.
  void Release(std::vector<Ref<TrackObject>>& coins);

  void AddActiveRotatePickups(PickupRotate& pickup);
  void RemoveActiveRotatePickups(PickupRotate& pickup);
  const std::vector<Ref<PickupRotate>>& activeRotatePickups() const { return activeRotatePickups_; }

  int numberOfActiveCoins = 0;       // how many are lent out
  int numberOfActiveCoins_high = 0;  // the most that were ever lent out at once

  void Created() override;
  void Enabled() override;
  void Step() override;

 private:
  Routine CleanUp();
  std::vector<Ref<TrackObject>> coins_;  // idle coins, the longest idle first
  std::vector<Ref<PickupRotate>> activeRotatePickups_;
};

}  // namespace play
