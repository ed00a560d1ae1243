#pragma once

#include <glm/gtc/quaternion.hpp>
#include <glm/vec3.hpp>
#include <vector>

#include "engine/content/assets.h"
#include "engine/core/component.h"

namespace play {

class PickupRotate;
class TrackObject;

/// Lends coins to whoever places them, and turns everything that turns on the track.
class CoinPool : public Component {
 public:
  COMPONENT(CoinPool, coinPrefab, numDeletedPerCleanup, cleanupIntervalInSeconds)
  Asset<Template> coinPrefab;    // made when none is left
  int numDeletedPerCleanup = 4;  // and one more; -1: idle coins are kept, and a run makes no new ones
  float cleanupIntervalInSeconds = 5;

  static CoinPool* Instance();  // null where no scene has one

  TrackObject& GetCoin();  // to be placed and then activated
  /// Lends one that lies there already.
  void Place(std::vector<Ref<TrackObject>>& coins, const glm::vec3& position, const glm::quat& rotation = {1, 0, 0, 0});
  void Put(TrackObject& coin);  // deactivated
  /// Deactivates them and takes them back.
  void Release(std::vector<Ref<TrackObject>>& coins);

  void AddActiveRotatePickups(PickupRotate& pickup);
  void RemoveActiveRotatePickups(PickupRotate& pickup);
  const std::vector<Ref<PickupRotate>>& activeRotatePickups() const { return activeRotatePickups_; }

  int numberOfActiveCoins = 0;       // lent
  int numberOfActiveCoins_high = 0;  // the most there ever were

  void Created() override;
  void Enabled() override;
  void Step() override;

 private:
  Routine CleanUp();
  std::vector<Ref<TrackObject>> coins_;  // idle, the oldest first
  std::vector<Ref<PickupRotate>> activeRotatePickups_;
};

}  // namespace play
