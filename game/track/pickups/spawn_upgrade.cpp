#include "game/track/pickups/spawn_upgrade.h"

#include "engine/core/fields.h"
#include "game/track/pickups/spawn_upgrade_manager.h"

namespace play {

DEFINE(SpawnUpgrade)

Object* SpawnUpgrade::Pickup(PropType type) const {
  switch (type) {
    case PropType::letters: return dailyWord.get();
    case PropType::doubleMultiplier: return doubleScoreMultiplier.get();
    case PropType::flypack: return flypackPickup.get();
    case PropType::supershoes: return superShoes.get();
    case PropType::helmet: return helmet.get();
    case PropType::coinmagnet: return magnetBooster.get();
    case PropType::gem: return gem.get();
    default: return nullptr;
  }
}

void SpawnUpgrade::PerformRandomizer(std::vector<Object*>& objectsToVisit) {
  SpawnUpgradeManager::Instance().PerformSelection(*this, objectsToVisit);
}

}  // namespace play
