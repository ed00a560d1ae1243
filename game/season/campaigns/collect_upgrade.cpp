/*
 * Connects the track's token spots and tokens to the campaign manager: a spot lets the manager
 * choose its token, and a token that is taken is counted, noted for its flight and then passed on
 * to the general pickup handling.
 */
#include "game/season/campaigns/collect_upgrade.h"

#include "engine/core/fields.h"
#include "game/run/game_stats.h"
#include "game/season/campaigns/collect_upgrade_manager.h"
#include "game/track/pickups/pickup_particles.h"

namespace play {

DEFINE(CollectUpgrade)
DEFINE(CollectPickup)

void CollectUpgrade::PerformRandomizer(std::vector<Object*>& objectsToVisit) {
  CollectUpgradeManager::Instance().PerformSelection(*this, objectsToVisit);
}

void CollectPickup::NotifyPickup(PickupParticles* particles) {
  if (!canPickup()) return;
  CollectUpgradeManager& campaigns = CollectUpgradeManager::Instance();
  // The token counts for its own title, not for the campaign that is live now, so it still counts
  // if the campaign ends during the run.
  campaigns.AddTokens(title, 1);
  campaigns.FlyStart(meshRenderer ? meshRenderer->object() : object(), campaigns.GetCollect(title));
  ++GameStats::Instance().collectPickups;
  if (particles) particles->PickedupPowerUp();
  IPickup::NotifyPickup(particles);
}

}  // namespace play
