/*
 * Places borrowed coins on a parabola that has the height and length of the runner's jump at the
 * current level speed. CalcJumpCurve turns a fraction of the jump into a point in the world, both
 * for the first layout and for PositionCoins. Deactivation returns the coins and ends the
 * subscription to speed changes.
 */
#include "game/track/coins/coin_jump_curve.h"

#include <cmath>

#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/core/object.h"
#include "game/run/game.h"
#include "game/run/runner/character.h"
#include "game/track/coins/coin_pool.h"

namespace play {

DEFINE(CoinJumpCurve)

void CoinJumpCurve::Created() {
  BaseO::Created();
  coins_.reserve(24);
}

float CoinJumpCurve::JumpHeight() const {
  const Character& runner = *Character::Instance();
  return superSneakers ? runner.jumpHeightSuperShoes : runner.jumpHeightNormal;
}
float CoinJumpCurve::Length(float speed) const { return Character::Instance()->JumpLength(speed, JumpHeight()); }

// The slope of 4z(1 - z) is 4 - 8z, so the root is the arc's length per unit of z. At z = 0.5 the
// result is 1 / 1 = 1.
float CoinJumpCurve::InvertedSpeed(float z) { return NormalizedJumpCurve(z) / std::hypot(4 - 8 * z, 1.0f); }

// With a `curveOffset` of 0.5, the ratio 0.5 lies straight above the object, at full jump height.
glm::vec3 CoinJumpCurve::CalcJumpCurve(float ratio, float speed) const {
  const Object& start = object();
  return start.position() + start.forward() * (Length(speed) * (ratio - curveOffset)) +
         start.up() * (NormalizedJumpCurve(ratio) * JumpHeight());
}

void CoinJumpCurve::OnActivate() {
  Game& game = *Game::Instance();
  CoinPool& pool = *CoinPool::Instance();
  if (!coins_.empty()) {
    LogError("CoinJumpCurve has been activate twice. " + Path(), this);
    OnDeactivate();
  }
  const float length = Length(game.currentLevelSpeed);
  // `coinSpacing` must be above 0, or the loop wouldn't end. A whole jump of length 100 with
  // spacing 15 gets 7 coins, from 0 to 90.
  for (float distance = length * beginRatio; distance < length * endRatio; distance += coinSpacing)
    pool.PlaceCoin(coins_, CalcJumpCurve(distance / length, game.currentLevelSpeed), object().rotation());
  game.OnSpeedChanged.Add(this, &CoinJumpCurve::PositionCoins);  // never raised, so the coins stay where they are
}

void CoinJumpCurve::PositionCoins(float forSpeed) {
  const auto last = static_cast<float>(coins_.size()) - 1;
  // Five coins get the ratios 0, 0.25, 0.5, 0.75 and 1. A single coin gets 0, which avoids
  // dividing by 0.
  for (std::size_t i = 0; i < coins_.size(); ++i)
    coins_[i]->object().SetPosition(CalcJumpCurve(last > 0 ? static_cast<float>(i) / last : 0, forSpeed));
}

void CoinJumpCurve::OnDeactivate() {
  if (coins_.empty()) return;
  Game::Instance()->OnSpeedChanged.Remove(this, &CoinJumpCurve::PositionCoins);
  CoinPool::Instance()->Release(coins_);
}

}  // namespace play
