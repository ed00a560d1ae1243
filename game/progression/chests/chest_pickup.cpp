/*
 * Records the chests that the player picks up in a run. On activation, a ChestPickup takes its
 * index from the track piece above it and chooses its mesh before the base class is activated. On
 * pickup, it leaves a bit in GameStats, from which the prizes are worked out later, while
 * PickupSuperChest only raises a counter.
 */
#include "game/progression/chests/chest_pickup.h"

#include "engine/core/fields.h"
#include "game/progression/chests/chest_prizes.h"
#include "game/run/game_stats.h"
#include "game/track/laying/track_piece.h"
#include "game/track/pickups/pickup_particles.h"
#include "game/track/pickups/pickup_rotate.h"

namespace play {

DEFINE(ChestPickup)
DEFINE(PickupSuperChest)

void ChestPickup::OnActivate() {
  TrackPiece* piece = GetAbove<TrackPiece>();
  index_ = piece ? piece->chestIndex : 0;
  if (piece) piece->chest = object();
  const bool isSuper = RunChestsAreSuper();
  (isSuper ? gameMeshRenderer : superMeshRenderer)->SetEnabled(false);
  meshRenderer = (isSuper ? superMeshRenderer : gameMeshRenderer).get();
  pickupRotate->target = meshRenderer->object();
  IPickup::OnActivate();
}

void ChestPickup::NotifyPickup(PickupParticles* particles) {
  if (!canPickup()) return;
  GameStats& stats = GameStats::Instance();
  // Adds this chest's bit to the others: with 1 already set and index 2, the result is 1 | 4 = 5.
  // Setting a bit twice changes nothing.
  stats.SetChestPickups(stats.chestPickups() | 1 << index_);
  if (particles) particles->PickedupPowerUp();
  stats.AddScoreForPickup(PropType::chest);
  IPickup::NotifyPickup(particles);
}

void PickupSuperChest::NotifyPickup(PickupParticles* particles) {
  if (!canPickup()) return;
  ++GameStats::Instance().superChestPickups;
  if (particles) particles->PickedupPowerUp();
  IPickup::NotifyPickup(particles);
}

}  // namespace play
