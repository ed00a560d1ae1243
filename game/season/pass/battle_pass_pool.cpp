#include "game/season/pass/battle_pass_pool.h"

#include "engine/core/fields.h"
#include "engine/core/object.h"
#include "engine/core/the_one.h"
#include "game/run/game_stats.h"
#include "game/season/campaigns/collect_upgrade_manager.h"
#include "game/season/pass/battle_pass_datas.h"
#include "game/season/pass/battle_pass_manager.h"
#include "game/shop/offers/offers_datas.h"
#include "game/track/pickups/pickup_particles.h"

namespace play {

DEFINE(BattlePassPickup)
DEFINE(BattlePassPool)
DEFINE(BattlePassTrackObj)

namespace {

constexpr float outOfSight = -1000;

/// If so, the way to the next one is counted from here. While a tier waits for its day they lie further apart.
bool TakeTurnForToken() {
  constexpr float unitsPerMeter = 8;
  GameStats& stats = GameStats::Instance();
  const BattlePassDatas& tiers = BattlePassDatas::Instance();
  const std::vector<float>& gaps = tiers.updateMetersForBattlePassPickup;
  int& laid = stats.MetersForBattlePassPickupTimes;
  const float gap = gaps.at(static_cast<std::size_t>(laid)) * (tiers.WaitsForItsDay() ? 1.5f : 1);
  const float way = stats.meters * unitsPerMeter;
  if (way < stats.LastMetersForBattlePassPickup + gap) return false;
  stats.LastMetersForBattlePassPickup = way;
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

TrackObject& BattlePassPool::GetBattlePassPickup() {
  if (free_.empty()) return *Copy(*object().children().front(), &object()).Get<TrackObject>();
  TrackObject& token = *free_.back();
  free_.pop_back();
  return token;
}

void BattlePassPool::Put(TrackObject& token) {
  token.Deactivate();
  token.object().SetPosition({0, outOfSight, 0});
  free_.emplace_back(token);
}

// ---- the spots

/// The token stays a child of the pool: taking one on would make the spot ask for memory.
void BattlePassTrackObj::OnActivate() {
  OnDeactivate();
  BattlePassPool* pool = BattlePassPool::Instance();
  if (!pool || !BattlePassManager::Instance().TokensAreOnTrack() || !TakeTurnForToken()) return;
  token_ = pool->GetBattlePassPickup();
  token_->object().SetPosition(object().position());
  token_->Activate();
}

void BattlePassTrackObj::OnDeactivate() {
  if (!token_) return;
  BattlePassPool::Instance()->Put(*token_);
  token_ = nullptr;
}

}  // namespace play
