#pragma once

#include <vector>

namespace play {

class Object;
class SpawnUpgrade;
struct PickupKind;

/// Decides which pickup, if any, stays at each place where one can be. They keep their distance: any two of them, and
/// the same kind even more.
class SpawnUpgradeManager {
 public:
  static SpawnUpgradeManager& Instance();
  SpawnUpgradeManager();
  void Restart();  // a run begins

  /// Switches the objects of the others off and appends that of the chosen one.
  void PerformSelection(SpawnUpgrade& place, std::vector<Object*>& objectsToVisit);
  bool CanSpawnPickup(float z) const { return spawnZ_ < z; }
  void SetNextSpawnPositionZ(float z) { spawnZ_ = z + spawnSpacing_; }

 private:
  struct PickupType {
    const PickupKind* kind;
    int weight = 0;              // of its row in the table of power-ups
    float spawnDistanceMin = 0;  // between two of this kind
    float spawnZ = 0;            // only beyond
  };
  PickupType* Choose(float z);

  std::vector<PickupType> pickups_;
  float spawnSpacing_ = 0, spawnZ_ = 0;
};

}  // namespace play
