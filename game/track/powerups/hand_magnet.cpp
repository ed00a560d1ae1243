/*
 * Shows the magnet and pulls coins to the runner while anything holds `held`. UpdateFigure brings
 * the collider, the two magnet models and the arm's pose into line with `held` and with whether
 * the runner is in a mine car. LateStep calls it again when the runner has got in or out, and
 * keeps the coin effect at the magnet. CoinTriggerHit makes the coins that touch the collider fly.
 */
#include "game/track/powerups/hand_magnet.h"

#include "engine/core/fields.h"
#include "engine/core/the_one.h"
#include "engine/motion/clip_player.h"
#include "game/presentation/models/character_model.h"
#include "game/run/runner/character.h"
#include "game/run/runner/on_trigger_object.h"
#include "game/run/states/mine_car.h"
#include "game/track/coins/coin.h"
#include "game/track/pickups/pickup_particles.h"

namespace play {

DEFINE(HandMagnet)

namespace {

constexpr const char* pose = "hold_magnet";

// Coins get this function itself as their target, not a fixed position, because the magnet moves
// on while they fly.
glm::vec3 MagnetPosition() {
  const CharacterModel& figure = *Character::Instance()->characterModel;
  return MineCar::HasRunner() ? figure.meshMineCoinMagnet->object().position() : figure.rightHand->position();
}

/// -1: underground, 0: on the street, 1: in the sky. The magnet only pulls coins from the runner's own level. So no
/// coin flies through the street, and none comes down from the sky.
int HeightBand(float y) {
  // So -0.05 still counts as the street, and exactly 70 is already the sky.
  constexpr float street = -0.1f, sky = 70;  // rounding may put things on the street slightly below 0
  return y < street ? -1 : y < sky ? 0 : 1;
}

}  // namespace

HandMagnet& HandMagnet::Instance() { return *TheOne<HandMagnet>(); }

void HandMagnet::Started() {
  runner_ = Character::Instance();
  runner_->coinMagnetCollider->OnEnter.Add(this, &HandMagnet::CoinTriggerHit);
  held.OnChange.Add(this, &HandMagnet::OnHeld);

  CharacterModel& figure = *runner_->characterModel;
  ClipState& arm = *figure.GetAnimation()->State(pose);
  // Limits the pose to the shoulder, so that the rest of the body keeps its own movement.
  arm.RestrictTo(*figure.shoulderTransform);
  arm.layer = 3;
  arm.wrap = Wrap::Loop;
  arm.SetWeight(0.9f);
  // The magnet may have been held before the subscription above, so the figure is brought up to
  // date once here.
  UpdateFigure();
}

void HandMagnet::UpdateFigure() {
  // Remembered so that LateStep can notice when the runner changes between car and foot.
  shownInCar_ = MineCar::HasRunner();
  const bool inHand = held() && !shownInCar_;
  CharacterModel& figure = *runner_->characterModel;
  // The collider is off while nobody holds the magnet, which is why CoinTriggerHit doesn't test
  // `held` itself.
  runner_->coinMagnetCollider->Get<Collider>()->SetEnabled(held());
  figure.ShowCoinMagnet(inHand);
  figure.meshMineCoinMagnet->SetEnabled(held() && shownInCar_);
  if (inHand) figure.GetAnimation()->Play(pose);
  else figure.GetAnimation()->Stop(pose);
  if (!held()) runner_->CharacterPickupParticleSystem()->RestCoinEffect();
}

void HandMagnet::LateStep() {
  if (!held()) return;
  if (shownInCar_ != MineCar::HasRunner()) UpdateFigure();
  runner_->CharacterPickupParticleSystem()->MoveCoinEffect(MagnetPosition());
}

void HandMagnet::CoinTriggerHit(Collider& other) {
  // Other things than coins may touch the collider; they are ignored.
  Coin* coin = other.Get<Coin>();
  if (coin && HeightBand(coin->object().position().y) == HeightBand(runner_->object().position().y))
    coin->FlyToRunner({.speed = pullSpeed, .target = MagnetPosition, .countsForMagnet = true});
}

}  // namespace play
