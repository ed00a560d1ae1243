// What the season's pass offers at the moment, and which tier may be claimed.

#include <algorithm>

#include "game/run/game_stats.h"
#include "game/season/pass/battle_pass_btn.h"
#include "game/season/pass/battle_pass_datas.h"
#include "game/season/pass/battle_pass_manager.h"
#include "game/shop/offers/offers_datas.h"

namespace play {

namespace {

const BattlePassDatas& Tiers() { return BattlePassDatas::Instance(); }
int NextTier() { return GameStats::BattlePassRewardIdx() + 1; }  // tiers are claimed in order

struct RunStart {
  EventButtonState state = EventButtonState::No_online;
};
Global<RunStart> runStart;

}  // namespace

EventButtonState BattlePassBtn::CheckState() {
  using enum EventButtonState;
  const SeasonState season = BattlePassManager::Instance().state();
  // Without a known season, loop rewards can still be claimed, because the next season takes them away.
  if (season == SeasonState::Unknown && !HasLoopRewardToGet()) return No_online;
  if (season == SeasonState::Over) return Finish;
  if (HasRewardToGet() || HasLoopRewardToGet()) return GetReward;
  return HasCd(Tiers().GetLockRewardLevel()) ? Time : Normal;
}

EventButtonState BattlePassBtn::lastbtstate() { return runStart->state; }
int BattlePassBtn::ShowIdx() { return NextTier(); }

bool BattlePassBtn::IsBattlePassOver() {
  const SeasonState season = BattlePassManager::Instance().state();
  return season == SeasonState::Unknown || season == SeasonState::Over;
}

bool BattlePassBtn::ShowsDoubleDay() {
  return BattlePassManager::Instance().state() == SeasonState::Running && OffersDatas::TokensAreDoubled();
}

bool BattlePassBtn::HasRewardToGet(int tier) {
  return tier == NextTier() && tier < BattlePassDatas::fixedTierCount && !IsLockedByID(tier, Tiers().GetLockLevelALL());
}
bool BattlePassBtn::HasRewardToGet() { return HasRewardToGet(NextTier()); }

int BattlePassBtn::NextLoopTier() { return std::max(NextTier(), BattlePassDatas::fixedTierCount); }
bool BattlePassBtn::HasLoopRewardToGet() {
  return NextTier() == NextLoopTier() && NextTier() < Tiers().GetRewardLevelByCollectNum().tier;
}

bool BattlePassBtn::HasCd(int tier) {
  return tier != 0 && tier == Tiers().GetLockRewardLevel() && Tiers().WaitsForItsDay();
}

bool BattlePassBtn::IsLockedByID(int CurIdx, int GetIdx) {
  return CurIdx >= Tiers().GetLockRewardLevel() || CurIdx >= GetIdx;
}

void BattlePassBtn::SetStartState() {
  LastCollectNum.Set(GameStats::BattlePassCollectNum());
  runStart->state = CheckState();
}

}  // namespace play
