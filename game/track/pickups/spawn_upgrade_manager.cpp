#include "game/track/pickups/spawn_upgrade_manager.h"

#include <limits>

#include "engine/core/global.h"
#include "engine/core/object.h"
#include "engine/core/random.h"
#include "game/data/upgrades.h"
#include "game/run/game.h"
#include "game/run/run_context.h"
#include "game/run/states/mine_car.h"
#include "game/season/words/daily_words_data.h"
#include "game/track/laying/track_controller.h"
#include "game/track/pickups/spawn_upgrade.h"
#include "game/track/powerups/character_attachment_collection.h"

namespace play {

SpawnUpgradeManager& SpawnUpgradeManager::Instance() {
  static Global<SpawnUpgradeManager> instance;
  return *instance;
}

SpawnUpgradeManager::SpawnUpgradeManager()
    : pickups_{{{PropType::letters},
                {PropType::doubleMultiplier},
                {PropType::flypack},
                {PropType::supershoes},
                {PropType::helmet},
                {PropType::coinmagnet},
                {PropType::gem}}} {
  for (PickupType& kind : pickups_) {
    const Upgrade& row = Upgrades::upgrades().at(kind.type);
    kind.weight = row.spawnProbability;
    if (kind.type != PropType::letters)
      kind.spawnDistanceMin = static_cast<float>(row.minimumMeters) * Game::distancePerMeter;
  }
}

void SpawnUpgradeManager::Restart() {
  spawnSpacing_ = 300 * Game::distancePerMeter;
  spawnZ_ = 250 * Game::distancePerMeter;
  for (PickupType& kind : pickups_) kind.spawnZ = std::numeric_limits<float>::lowest();
}

void SpawnUpgradeManager::PerformSelection(SpawnUpgrade& place, std::vector<Object*>& objectsToVisit) {
  const float z = place.object().position().z;
  const PickupType* chosen = CanSpawnPickup(z) ? Choose(z) : nullptr;
  if (chosen && chosen->type == PropType::flypack) TrackController::Instance()->lastFlypackSpawnZ = z;
  for (const PickupType& kind : pickups_) {
    Object* pickup = place.Pickup(kind.type);
    if (!pickup) continue;
    if (&kind == chosen) objectsToVisit.push_back(pickup);
    else pickup->SetActive(false);
  }
}

/// By weight, among those that may come again here. The next place waits also when there is none.
SpawnUpgradeManager::PickupType* SpawnUpgradeManager::Choose(float z) {
  std::array<int, 7> weights{};
  int sum = 0;
  bool any = false;
  for (std::size_t i = 0; i < pickups_.size(); ++i)
    if (pickups_[i].spawnZ < z) {
      any = true;
      sum += weights[i] = WeightNow(pickups_[i]);
    }
  if (any) SetNextSpawnPositionZ(z);
  if (sum == 0) return nullptr;
  int drawn = random.Below(sum);
  std::size_t i = 0;
  while (drawn >= weights[i]) drawn -= weights[i++];
  pickups_[i].spawnZ = z + pickups_[i].spawnDistanceMin;
  return &pickups_[i];
}

/// None for what can't be used at present.
int SpawnUpgradeManager::WeightNow(const PickupType& kind) const {
  constexpr int wednesday = 3;
  TrackController& track = *TrackController::Instance();
  const City* city = track.GetCurrentCity();
  const bool inMine = city && city->order == MineCar::MineCityOrder;
  const bool possible = [&] {
    switch (kind.type) {
      case PropType::letters: return DailyWordsData::Instance().HasLetterLeft();
      case PropType::flypack: return track.AllowFlypack();
      case PropType::supershoes: return !inMine;
      case PropType::helmet:
        return runContext->dayOfWeek == wednesday && !inMine &&
               !CharacterAttachmentCollection::Instance().IsActive(Helmet::Instance());
      default: return true;
    }
  }();
  return possible ? kind.weight : 0;
}

}  // namespace play
