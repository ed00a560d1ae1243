/*
 * Applies what happens when the runner takes a pickup that isn't a timed power-up: keys and chests
 * are counted, while the others change how the runner moves or which city comes next. A typical
 * NotifyPickup returns early if the pickup can't be taken now, applies its effect, flashes the
 * particles and ends with the base class's NotifyPickup. Those that change the runner's movement
 * or the city also refuse a crashed runner. The mine car's exit is no IPickup: it reacts to the
 * contact itself and leaves the rest to a routine.
 */
#include "game/track/pickups/pickups.h"

#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/core/my_tween.h"
#include "engine/physics/collider.h"
#include "game/profile/player_info.h"
#include "game/run/game.h"
#include "game/run/game_stats.h"
#include "game/run/runner/character.h"
#include "game/run/states/mine_car.h"
#include "game/run/states/running.h"
#include "game/track/laying/track_controller.h"
#include "game/track/pickups/pickup_particles.h"

namespace play {

DEFINE(GemPickup)
DEFINE(SuperChestPickup)
DEFINE(FlypackPickup)
DEFINE(SpringJumpPickup)
DEFINE(MineCarPickUP)
DEFINE(MineCarExitPickUp)
DEFINE(TransltionPickup)
DEFINE(BoundJumpPickup)
DEFINE(MineBoundJumpPickUp)

namespace {

// Accepts null, in which case there is no flash.
void Flash(PickupParticles* particles) {
  if (particles) particles->PickedupPowerUp();
}

/// After a crash, the runner may still fall onto a pickup, which must not start a movement state then.
bool IsAlive() { return !Game::Instance()->isDead; }

/// If the runner has crashed at the exit, this waits for the revive.
Routine LeaveMineCar() {
  while (!IsAlive() && MineCar::HasRunner()) co_await NextFrame();
  // The ride may have ended in another way during the wait. Then there is no car to leave, and the
  // state must stay as it is.
  if (!MineCar::HasRunner()) co_return;
  MineCar::Instance()->EndMineCar(true);
  Game::Instance()->ChangeState(Running::Instance());
}

}  // namespace

// There is no IsAlive test here, unlike in the pickups that start a movement: a key onto which a
// crashed runner falls still counts.
void GemPickup::NotifyPickup(PickupParticles* particles) {
  if (!canPickup()) return;
  PlayerInfo& player = PlayerInfo::Instance();
  player.AddSaveGemToUnlock();
  ++GameStats::Instance().saveMeSymbolPickup;
  Flash(particles);
  player.stats.Add(Stat::KeysCollected);
  IPickup::NotifyPickup(particles);
}

void SuperChestPickup::NotifyPickup(PickupParticles* particles) {
  if (!canPickup()) return;
  ++GameStats::Instance().superChestPickups;
  Flash(particles);
  // The base class's NotifyPickup isn't called here, so this line alone keeps a second contact
  // from counting the same chest again.
  SetCanPickup(false);
}

void FlypackPickup::NotifyPickup(PickupParticles* particles) {
  if (!canPickup() || !IsAlive()) return;
  Game::Instance()->PickupFlypack();
  Flash(particles);
  IPickup::NotifyPickup(particles);
}

void SpringJumpPickup::SetVisible(bool visible) {
  IPickup::SetVisible(visible);
  if (beam) beam->SetVisible(visible);
}

void SpringJumpPickup::NotifyPickup(PickupParticles* particles) {
  Game& game = *Game::Instance();
  // In flypack mode the jump must not start. Returning before the base call leaves the pickup
  // untaken.
  if (!canPickup() || !IsAlive() || game.IsInFlypackMode()) return;
  game.PickupPogostick(willShowPickup);
  Flash(particles);
  IPickup::NotifyPickup(particles);
}

void MineCarPickUP::NotifyPickup(PickupParticles* particles) {
  if (!IsEnter || !IsAlive()) return;
  // Set before the change of state, so that the car already counts as active when the ride begins.
  MineCar::Instance()->isActive = true;
  Game::Instance()->ChangeState(MineCar::Instance());
  IPickup::NotifyPickup(particles);
}

void MineCarExitPickUp::ContactBegan(Collider& other) {
  // The exit runs as a routine because it may have to wait over many frames, which a contact
  // callback can't do.
  if (other.object().tag == "Player") Start(LeaveMineCar());
}

void TransltionPickup::Started() {
  // Without a piece of track above, nextTrackOrder stays 0, and NotifyPickup then counts no
  // entered scenery.
  if (const TrackPiece* piece = GetAbove<TrackPiece>(true)) nextTrackOrder = piece->nextCityOrder;
  else LogError("Transltion is not under TrackPiece!", this);
}

/// The children are the doors, with their light.
void TransltionPickup::SetDoorSize(float size) {
  for (Object* door : object().children()) {
    door->SetLocalScale(size);
    // At size 0 a door is switched off, not merely shrunk.
    door->SetActive(size > 0);
  }
}

void TransltionPickup::OnActivate() {
  // Undoes the shrinking at the end of NotifyPickup, which would otherwise leave a reused portal
  // without doors.
  SetDoorSize(1);
  IPickup::OnActivate();
}

void TransltionPickup::NotifyPickup(PickupParticles* particles) {
  if (!canPickup() || !IsAlive()) return;
  Game& game = *Game::Instance();
  game.SetCurrentCityType(static_cast<float>(nextTrackOrder));
  // The game and the track both learn the destination before PickupTransition, so that it is known
  // when the transition starts.
  TrackController::Instance()->nextTrackOrder = nextTrackOrder;
  game.PickupTransition();
  IPickup::NotifyPickup(particles);
  // The doors only have to disappear on the way out of the mine: elsewhere, a flash covers them.
  if (MineCar::HasRunner()) Start(myTween::To(0.15f, 1, 0, [this](float size) { SetDoorSize(size); }));
  // A portal to city 0 is still taken, but it doesn't count as entering a scenery.
  if (nextTrackOrder == 0) return;
  LogInfo("进入传送门");
  ++GameStats::Instance().sceneryEnterInGame;
}

void BoundJumpPickup::NotifyPickup(PickupParticles* particles) {
  Game& game = *Game::Instance();
  if (!canPickup() || !IsAlive() || game.IsInFlypackMode()) return;
  game.PickupBound(jumpHeight, jumpDistance, totalDistance, object().position().y);
  Flash(particles);
  IPickup::NotifyPickup(particles);
}

void MineBoundJumpPickUp::NotifyPickup(PickupParticles* particles) {
  Game& game = *Game::Instance();
  if (!canPickup() || !IsAlive() || game.IsInFlypackMode()) return;
  // EndTrans is optional, so the last argument may be null. Unlike the other launch pad, this one
  // gives no flash.
  game.PickupMineBound(jumpHeight, jumpDistance, totalDistance, object().position().y, IsOutCtl, curJumpSpeed,
                       EndTrans.get());
  IPickup::NotifyPickup(particles);
}

}  // namespace play
