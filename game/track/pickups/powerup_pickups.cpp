/*
 * Starts a power-up or the raft when the runner takes its pickup. PowerupPickup::NotifyPickup
 * holds the shared steps: it tests whether the pickup can be taken, calls StartPowerup of the
 * derived class, flashes, and ends with the base class. RaftPickup has its own version, which
 * neither flashes nor counts.
 */
#include "game/track/pickups/powerup_pickups.h"

#include "engine/core/fields.h"
#include "game/run/game_stats.h"
#include "game/track/pickups/pickup_particles.h"
#include "game/track/powerups/character_attachment_collection.h"
#include "game/track/powerups/coin_magnet.h"
#include "game/track/powerups/double_score_multiplier.h"
#include "game/track/powerups/raft.h"
#include "game/track/powerups/super_shoes.h"

namespace play {

DEFINE(PowerupPickup)
DEFINE(HelmetPickup)
DEFINE(SuperShoesPickup)
DEFINE(CoinMagnetPickup)
DEFINE(DoubleScoreMultiplierPickup)
DEFINE(RaftPickup)

namespace {

// Counts each pickup, even one that only restarts a power-up that is still running, since Add
// handles both cases.
void Attach(ICharacterAttachment& powerup, RunCount& pickups) {
  CharacterAttachmentCollection::Instance().Add(powerup);
  ++pickups;
}

}  // namespace

void PowerupPickup::NotifyPickup(PickupParticles* particles) {
  if (!canPickup()) return;
  StartPowerup();
  if (particles) particles->PickedupPowerUp();
  IPickup::NotifyPickup(particles);
}

// The helmet has its own way to start, so this goes neither through Attach nor to a counter here.
void HelmetPickup::StartPowerup() { Helmet::Instance().StartFromPickup(); }
void SuperShoesPickup::StartPowerup() { Attach(SuperShoes::Instance(), GameStats::Instance().superShoesPickups); }
void CoinMagnetPickup::StartPowerup() { Attach(CoinMagnet::Instance(), GameStats::Instance().coinMagnetsPickups); }
void DoubleScoreMultiplierPickup::StartPowerup() {
  Attach(DoubleScoreMultiplier::Instance(), GameStats::Instance().doubleMultiplierPickups);
}

// Prepares the model ahead, not at the moment when the runner gets on.
void RaftPickup::Started() { Raft::Instance().PrepareModel(); }

void RaftPickup::NotifyPickup(PickupParticles* particles) {
  if (!canPickup()) return;
  CharacterAttachmentCollection::Instance().Add(Raft::Instance());
  IPickup::NotifyPickup(particles);
}

/// Switches the whole object, so that the raft's shadow goes, too.
void RaftPickup::SetVisible(bool visible) {
  // The base version isn't called. Without a meshRenderer, nothing is switched.
  if (meshRenderer) meshRenderer->object().SetActive(visible);
}

}  // namespace play
