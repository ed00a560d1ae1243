/*
 * Switches all effects of the shoes together, driven by the shared longMagnetSuction. A change of
 * it calls Switch, which also enables the trigger that feeds CoinHit. CoinHit then pulls coins to
 * the shoes and hands other pickups to the runner.
 */
#include "game/track/powerups/long_magnet.h"

#include "engine/core/fields.h"
#include "engine/core/the_one.h"
#include "game/presentation/models/character_model.h"
#include "game/run/game.h"
#include "game/run/runner/character.h"
#include "game/run/runner/on_trigger_object.h"
#include "game/track/coins/coin.h"
#include "game/track/pickups/pickups.h"
#include "game/track/pickups/powerup_pickups.h"

namespace play {

DEFINE(LongMagnet)

namespace {

glm::vec3 BelowTheShoes() {
  return Character::Instance()->characterModel->meshSuperShoes.front()->object().position() - glm::vec3(0, 6, 0);
}

}  // namespace

LongMagnet& LongMagnet::Instance() { return *TheOne<LongMagnet>(); }

void LongMagnet::Started() {
  runner_ = Character::Instance();
  runner_->coinMagnetLongCollider->OnEnter.Add(this, &LongMagnet::CoinHit);
  longMagnetSuction.OnChange.Add(this, &LongMagnet::Switch);
  Game::Instance()->IsInGame.OnChange.Add(this, &LongMagnet::OnInGame);
}

void LongMagnet::OnInGame(bool isInGame) {
  // A holder left over from an earlier run can't keep the shoes on in the new one.
  if (isInGame) longMagnetSuction.Clear();
}

void LongMagnet::Switch(bool on) {
  runner_->isJumpingHigher = on;
  runner_->characterModel->ShowSuperShoes(on);
  runner_->coinMagnetLongCollider->Get<Collider>()->SetEnabled(on);
}

void LongMagnet::CoinHit(Collider& other) {
  if (Game::Instance()->IsInFlypackMode()) return;
  // Passes the function, not a position, so the target can be read again while the runner moves.
  if (Coin* coin = other.Get<Coin>()) return coin->FlyToRunner({.speed = pullSpeed, .target = BelowTheShoes});
  IPickup* pickup = other.GetBelow<IPickup>();
  // These two aren't collected from above: the runner has to touch them.
  const bool needsFeet = dynamic_cast<BoundJumpPickup*>(pickup) || dynamic_cast<RaftPickup*>(pickup);
  if (!needsFeet) runner_->NotifyPickup(pickup);
}

}  // namespace play
