/*
 * Pays for a coin when it is picked up, and flies its body to a target when a magnet pulls it. The
 * flight runs as a routine over several frames and ends by reporting the coin to the runner. A
 * pickup adds to the coins, the score and the statistics of the run, then hides the coin. Each
 * activation restores the body and the glow, so the same coin can be used again.
 */
#include "game/track/coins/coin.h"

#include <algorithm>
#include <array>
#include <glm/geometric.hpp>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/object.h"
#include "engine/draw/renderer.h"
#include "game/presentation/effects/glow.h"
#include "game/profile/player_info.h"
#include "game/run/game.h"
#include "game/run/game_stats.h"
#include "game/run/runner/character.h"
#include "game/startup/init_assets.h"
#include "game/track/pickups/pickup_particles.h"
#include "game/track/powerups/helmet.h"

namespace play {

DEFINE(Coin)

void Coin::Created() {
  pivot_ = object().children().front();
  initialPivotPosition_ = pivot_->localPosition();
  BaseO::Created();
  if (glow) initialGlowPosition_ = glow->object().localPosition();
}

void Coin::Started() {
  InitAssets* atmosphere = InitAssets::Instance();
  if (!atmosphere) return;
  for (Renderer* renderer : {meshRenderer.get(), glow ? glow->meshRenderer.get() : nullptr})
    if (renderer) atmosphere->NotifyInitMaterials({&renderer, 1});
}

/// Puts the parts of the coin back in place, since a magnet may have moved them.
void Coin::OnActivate() {
  IPickup::OnActivate();
  pivot_->SetLocalPosition(initialPivotPosition_);
  if (glow) glow->object().SetLocalPosition(initialGlowPosition_);
}

void Coin::OnDeactivate() {
  // A coin may be put away in mid-flight. Its routine would otherwise go on moving it and report
  // it to the runner.
  StopRoutines();
  IPickup::OnDeactivate();
}

void Coin::FlyToRunner(const Pull& pull) {
  if (!canPickup() || !pickupCollider->enabled()) return;  // already collected, or pulled by another magnet
  pickupCollider->SetEnabled(false);
  Start(Fly(pull));
}

// `pull` is taken by value because the routine outlives the call that started it.
Routine Coin::Fly(Pull pull) {
  Character& runner = *Character::Instance();
  const glm::vec3 from = pivot_->position();
  // The pull is never slower than `pull.speed`. With a speed of 200 and a game speed of 1.5 it is
  // 300, so a distance of 60 takes 0.2 seconds.
  const float speed = pull.speed * std::max(Game::Instance()->NormalizedGameSpeed(), 1.0f);
  const float duration = glm::distance(runner.object().position(), from) / speed;
  for (float time = 0; time < duration; time += clock.frameTime) {
    const float progress = time / duration;
    // Squaring makes the coin start slowly: after half the time it has covered a quarter of the
    // way. The target is read again each frame, so the coin follows it although the duration is
    // fixed.
    pivot_->SetPosition(glm::mix(from, pull.target(), progress * progress));
    co_await NextFrame();
  }
  runner.NotifyPickup(this);
  if (pull.countsForMagnet) ++GameStats::Instance().coinsCoinMagnet;
}

/// The collider stays on. Switching it off for hundreds of coins would cost time, and `canPickup` is enough to keep a
/// coin from being collected twice.
void Coin::NotifyPickup(PickupParticles* particles) {
  if (!canPickup()) return;
  const int value = PlayerInfo::Instance().hasDoubleCoins() ? 2 : 1;
  GameStats& stats = GameStats::Instance();
  stats.coins += value;
  stats.AddScoreForPickup(GameStats::CoinToScoreConversion(value));
  AddToStats(*Character::Instance());
  if (particles) particles->PickedupCoin(*this);
  SetVisible(false);
  SetCanPickup(false);
}

void Coin::AddToStats(const Character& runner) const {
  const Game& game = *Game::Instance();
  GameStats& stats = GameStats::Instance();
  // These conditions don't exclude each other, so one coin can raise several counters. Each rises
  // by 1, even when the coin is worth 2.
  if (Helmet::Instance().IsActive) ++stats.coinsWithHelmet;
  if (runner.IsAboveGround()) ++stats.coinsInAir;
  if (game.IsInFlypackMode()) ++stats.coinsWithFlypack;
  if (game.IsInSpringJumpMode()) ++stats.coinsWithSpringJump;
  const std::array byLane{&stats.coinsCollectedOnLeftTrack, &stats.coinsCollectedOnCenterTrack,
                          &stats.coinsCollectedOnRightTrack};
  // Outside the lanes 0 to 2 no lane is credited, which also keeps the index within the array.
  if (runner.trackIndex >= 0 && runner.trackIndex < 3) ++*byLane[static_cast<std::size_t>(runner.trackIndex)];
}

}  // namespace play
