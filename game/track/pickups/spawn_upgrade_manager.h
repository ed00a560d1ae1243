#pragma once

#include <vector>

namespace play {

class Object;
class SpawnUpgrade;
struct PickupKind;

/// Decides which pickup appears at each SpawnUpgrade, if any. There is a minimum distance between any two pickups, and
/// mostly a larger one between two of the same kind.
class SpawnUpgradeManager {
 public:
  static SpawnUpgradeManager& Instance();
  SpawnUpgradeManager();
  void Restart();  // called when a run begins

  /// Appends the object of the chosen pickup, and switches off those of the others.
  void PerformSelection(SpawnUpgrade& spawnPoint, std::vector<Object*>& objectsToVisit);
  bool CanSpawnPickup(float z) const { return spawnZ_ < z; }
  /// Called with the position of a SpawnUpgrade: the next pickup keeps the minimum distance from it.
  void SetNextSpawnPositionZ(float z) { spawnZ_ = z + spawnSpacing_; }

 private:
  struct Candidate {
    const PickupKind* kind;
    int weight = 0;              // from the table of power-ups
    float spawnDistanceMin = 0;  // the minimum distance between two of this kind
    float spawnZ = 0;            // the next one has to be beyond this position
  };
  Candidate* Choose(float z);

  std::vector<Candidate> candidates_;
  float spawnSpacing_ = 0, spawnZ_ = 0;
};

}  // namespace play
