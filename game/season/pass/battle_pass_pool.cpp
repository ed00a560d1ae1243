/*
 * Lays pass tokens and weekly collectibles on the track and counts the tokens that the player
 * picks up. An activated spot tries for a pass token first and a weekly collectible second,
 * borrows the object from the pool and moves it to its own position; deactivation hands it back.
 * The distance since the last token is kept in GameStats, so the spots share one count.
 */
#include "game/season/pass/battle_pass_pool.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/object.h"
#include "engine/core/the_one.h"
#include "game/run/game.h"
#include "game/run/game_stats.h"
#include "game/season/campaigns/collect_upgrade_manager.h"
#include "game/season/pass/battle_pass_datas.h"
#include "game/season/pass/battle_pass_manager.h"
#include "game/season/weekly/weekly_pickup.h"
#include "game/shop/offers/offers_datas.h"
#include "game/track/pickups/pickup_particles.h"

namespace play {

DEFINE(BattlePassPickup)
DEFINE(BattlePassPool)
DEFINE(BattlePassTrackObj)

namespace {

constexpr float outOfSight = -1000;

/// Returns whether this spot gets a token. If so, the distance to the next one is counted from here. While a tier waits
/// for its day, tokens are further apart.
bool ClaimTokenSpot() {
  GameStats& stats = GameStats::Instance();
  const BattlePassDatas& tiers = BattlePassDatas::Instance();
  const std::vector<float>& gaps = tiers.updateMetersForBattlePassPickup;
  int& laid = stats.MetersForBattlePassPickupTimes;
  const float gap = gaps.at(static_cast<std::size_t>(laid)) * (tiers.WaitsForItsDay() ? 1.5f : 1);
  const float distance = stats.meters * Game::distancePerMeter;
  if (distance < stats.LastMetersForBattlePassPickup + gap) return false;
  stats.LastMetersForBattlePassPickup = distance;
  // Stays on the last gap once it is reached: with three gaps, laid runs 0, 1, 2, 2.
  if (laid + 1 < std::ssize(gaps)) ++laid;
  return true;
}

}  // namespace

void BattlePassPickup::NotifyPickup(PickupParticles* particles) {
  if (!canPickup()) return;
  GameStats::SetBattlePassCollectNum(GameStats::BattlePassCollectNum() + (OffersDatas::TokensAreDoubled() ? 2 : 1));
  CollectUpgradeManager::Instance().FlyStart(meshRenderer ? meshRenderer->object() : object());
  ++GameStats::Instance().collectPickups;
  if (particles) particles->PickedupPowerUp();
  IPickup::NotifyPickup(particles);
}

// ---- the pool

BattlePassPool* BattlePassPool::Instance() { return TheOne<BattlePassPool>(); }

void BattlePassPool::Created() {
  for (Object* child : object().children()) free_.emplace_back(child->Get<TrackObject>());
}

template <class Kind> TrackObject& BattlePassPool::Lend() {
  const auto found = std::ranges::find_if(free_, [](const Ref<TrackObject>& each) { return each->Get<Kind>(); });
  // The original may itself be lent at this moment, so the caller has to set the copy's position
  // and activate it. The copy enters free_ only when it is put back.
  if (found == free_.end()) return *Copy(GetBelow<Kind>()->object(), &object()).template Get<TrackObject>();
  TrackObject& token = **found;
  free_.erase(found);
  return token;
}

TrackObject& BattlePassPool::GetBattlePassPickup() { return Lend<BattlePassPickup>(); }
TrackObject& BattlePassPool::GetWeelyCollectPickup() { return Lend<WeeklyPickup>(); }

void BattlePassPool::Put(TrackObject& token) {
  token.Deactivate();
  token.object().SetPosition({0, outOfSight, 0});
  free_.emplace_back(token);
}

// ---- the spots

/// The token stays a child of the pool: if the spot adopted it, the spot would have to allocate memory.
void BattlePassTrackObj::OnActivate() {
  // A spot activated twice returns its first token here; otherwise token_ would be overwritten and
  // that object would never get back into free_.
  OnDeactivate();
  BattlePassPool* pool = BattlePassPool::Instance();
  if (!pool) return;
  // ClaimTokenSpot comes last because it moves the shared mark, which must stay put when runs have
  // no tokens.
  if (BattlePassManager::Instance().RunsHaveTokens() && ClaimTokenSpot()) token_ = pool->GetBattlePassPickup();
  else if (WeeklyPickup::ClaimSpot()) token_ = pool->GetWeelyCollectPickup();
  else return;
  token_->object().SetPosition(object().position());
  token_->Activate();
}

void BattlePassTrackObj::OnDeactivate() {
  if (!token_) return;
  BattlePassPool::Instance()->Put(*token_);
  // Otherwise a second call would put the same object into free_ twice, and two spots could get
  // it.
  token_ = nullptr;
}

}  // namespace play
