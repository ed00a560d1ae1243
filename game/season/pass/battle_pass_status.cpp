// What the season's pass offers at the moment, and which tier may be claimed.

#include <algorithm>

#include "engine/core/clock.h"
#include "game/run/game_stats.h"
#include "game/season/pass/battle_pass_btn.h"
#include "game/season/pass/battle_pass_datas.h"
#include "game/season/pass/battle_pass_manager.h"

namespace play {

namespace {

const BattlePassDatas& Tiers() { return BattlePassDatas::Instance(); }
int NextTier() { return GameStats::BattlePassRewardIdx() + 1; }  // they are claimed in order

struct Status {
  EventButtonState latest = EventButtonState::No_online, atRunStart = EventButtonState::No_online;
};
Global<Status> status;

EventButtonState PresentState() {
  using enum EventButtonState;
  const BattlePassManager& season = BattlePassManager::Instance();
  if (!season.campaignInfoFromServer()) return season.OnLineSeasonName().empty() ? No_online : Finish;
  if (season.endPackTime() < clock.local()) return Finish;
  if (BattlePassBtn::HasRewardToGet() || BattlePassBtn::HasLoopRewardToGet()) return GetReward;
  return BattlePassBtn::HasCd(Tiers().GetLockRewardLevel()) ? Time : Normal;
}

}  // namespace

EventButtonState BattlePassBtn::CheckState() { return status->latest = PresentState(); }
EventButtonState BattlePassBtn::btstate() { return status->latest; }
EventButtonState BattlePassBtn::lastbtstate() { return status->atRunStart; }
int BattlePassBtn::ShowIdx() { return NextTier(); }

bool BattlePassBtn::IsBattlePassOver() {
  return !BattlePassManager::Instance().campaignInfoFromServer() || CheckState() == btnState::Finish;
}

bool BattlePassBtn::HasRewardToGet(int tier) {
  return tier == NextTier() && tier < BattlePassDatas::fixedTiers && !IsLockedByID(tier, Tiers().GetLockLevelALL());
}
bool BattlePassBtn::HasRewardToGet() { return HasRewardToGet(NextTier()); }

int BattlePassBtn::NextLoopTier() { return std::max(NextTier(), BattlePassDatas::fixedTiers); }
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
  status->atRunStart = CheckState();
}

}  // namespace play
