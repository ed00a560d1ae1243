/*
 * Adds the bag's value to the run at the moment of pickup, then starts a routine that only moves
 * coins about. The routine borrows coins from the pool, spreads them out, draws them together
 * above the runner and gives them back. A coin's index in `flying_` also selects its marker in the
 * runner's `bagCoinMovePos`, so the order must not change during a burst. Deactivation can end the
 * burst at any frame.
 */
#include "game/track/coins/coin_bag.h"

#include <cmath>
#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/frame_rate_independence.h"
#include "engine/core/maths.h"
#include "engine/core/object.h"
#include "engine/core/random.h"
#include "engine/draw/particles.h"
#include "engine/physics/collider.h"
#include "engine/sound/sound_source.h"
#include "game/presentation/audio/audio_player.h"
#include "game/run/game_stats.h"
#include "game/run/runner/character.h"
#include "game/track/coins/coin_pool.h"
#include "game/track/pickups/pickup_rotate.h"

namespace play {

DEFINE(CoinBag)

void CoinBag::Created() {
  IPickup::Created();
  flying_.reserve(static_cast<std::size_t>(coinsNum));
}

void CoinBag::OnActivate() {
  IPickup::OnActivate();
  if (particleSystem) particleSystem->Play();
}
void CoinBag::OnDeactivate() {
  if (particleSystem) particleSystem->Stop();
  // An unfinished burst has to end before its coins go back, or it would keep running for a bag
  // that has been put away.
  StopRoutines();
  ReturnCoins();
  IPickup::OnDeactivate();
}

void CoinBag::NotifyPickup(PickupParticles* particles) {
  if (!canPickup()) return;
  if (SoundSource* sound = Get<SoundSource>()) {
    sound->SetVolume(AudioPlayer::EffectVolume());
    sound->Play();
  }
  GameStats& stats = GameStats::Instance();
  stats.coins += bagCoinValue;
  stats.AddScoreForPickup(GameStats::CoinToScoreConversion(bagCoinValue));
  if (particleSystem) particleSystem->Stop();
  IPickup::NotifyPickup(particles);
  Start(Burst());
}

Routine CoinBag::Burst() {
  const Character& runner = *Character::Instance();
  SpawnCoins();
  float time = 0;
  do {
    // At a speed of 2 this phase lasts about half a second, and the next one, at 4, about a
    // quarter.
    time += clock.frameTime * openCoinTimeSpeed;
    const float factor = LerpFactor(OpenCoinCurve(time), clock.frameTime);
    for (std::size_t i = 0; i < flying_.size(); ++i) {
      Object& coin = flying_[i].coin->object();
      // Each step starts from where the coin is now, so it covers a share of the way that is left.
      const glm::vec3 position = Lerp(coin.position(), flying_[i].spreadPosition, factor);
      // Only x and y are animated. The marker's current z is used because `spreadPosition` was
      // fixed when the coins were spawned.
      coin.SetPosition({position.x, position.y, runner.bagCoinMovePos[i]->position().z});
      Rotate(flying_[i]);
    }
    co_await NextFrame();
  } while (time < 1);

  time = 0;
  do {
    time += clock.frameTime * closeCoinTimeSpeed;
    const glm::vec3 end = runner.object().position() + glm::vec3(0, 3, 0);
    for (std::size_t i = 0; i < flying_.size(); ++i) {
      Object& coin = flying_[i].coin->object();
      // Unlike the first phase, this one starts from a fixed point, so the curve alone decides how
      // far the coin has come. Unclamped, the curve may also overshoot.
      const glm::vec3 position = LerpUnclamped(flying_[i].spreadPosition, end, CloseCoinCurve(time));
      coin.SetPosition({position.x, position.y, runner.bagCoinMovePos[i]->position().z});
      coin.SetLocalScale(Lerp(glm::vec3(0.7f), glm::vec3(0.1f, 0.1f, 0.01f), time));
      Rotate(flying_[i]);
    }
    co_await NextFrame();
  } while (time < 1);
  ReturnCoins();
}

// The runner needs at least `coinsNum` markers, since the index isn't checked here or in Burst.
void CoinBag::SpawnCoins() {
  const Character& runner = *Character::Instance();
  for (int i = 0; i < coinsNum; ++i) {
    TrackObject& coin = CoinPool::Instance()->GetCoin();
    coin.object().SetPosition(runner.bagCoinParent->position() + offsetCoinBagParent);
    coin.object().SetLocalScale(0.7f);
    coin.object().SetLocalRotation({1, 0, 0, 0});
    coin.Activate();
    coin.Get<Collider>()->SetEnabled(false);  // the bag has already paid for it
    const auto randomComponent = [] { return static_cast<float>(random.From(-100).Below(100)) / 100; };
    const float x = randomComponent(), y = randomComponent();
    flying_.push_back(
        {coin, {x, y, 0}, runner.bagCoinMovePos[static_cast<std::size_t>(i)]->position() + offsetCoinBagParent});
  }
}

void CoinBag::Rotate(const FlyingCoin& flying) const {
  const PickupRotate* rotator = flying.coin->Get<PickupRotate>();
  // Both random components can be 0, and an axis without length can't be normalized. Such a coin
  // doesn't turn.
  if (!rotator || !rotator->target || flying.axis == glm::vec3(0)) return;
  // At 2 seconds and z = 100 this is 1200 + 90 = 1290, which leaves 210 degrees. The bag's z is
  // used, so its coins share one angle and differ only in their axes.
  const double degrees = std::fmod(clock.gameTime * 600 + object().position().z * 0.9, 360);
  rotator->target->SetLocalRotation(
      glm::angleAxis(glm::radians(static_cast<float>(degrees)), glm::normalize(flying.axis)));
}

void CoinBag::ReturnCoins() {
  for (const FlyingCoin& flying : flying_) {
    if (!flying.coin) continue;
    flying.coin->Deactivate();
    // The pool's Put resets neither the scale nor the rotator's target, so both are undone here
    // for the next borrower.
    flying.coin->object().SetLocalScale(1);
    if (const PickupRotate* rotator = flying.coin->Get<PickupRotate>(); rotator && rotator->target)
      rotator->target->SetLocalRotation({1, 0, 0, 0});
    CoinPool::Instance()->Put(*flying.coin);
  }
  flying_.clear();
}

}  // namespace play
