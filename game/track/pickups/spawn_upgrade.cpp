/*
 * Hands the choice of pickup at this place to SpawnUpgradeManager, which remembers where earlier
 * ones appeared.
 */
#include "game/track/pickups/spawn_upgrade.h"

#include "engine/core/fields.h"
#include "game/track/pickups/spawn_upgrade_manager.h"

namespace play {

DEFINE(SpawnUpgrade)

void SpawnUpgrade::PerformRandomizer(std::vector<Object*>& objectsToVisit) {
  SpawnUpgradeManager::Instance().PerformSelection(*this, objectsToVisit);
}

}  // namespace play
