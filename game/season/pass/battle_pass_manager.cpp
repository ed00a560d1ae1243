#include "game/season/pass/battle_pass_manager.h"

#include "engine/core/clock.h"
#include "game/startup/global_init.h"

namespace play {

namespace {

Global<BattlePassManager> battlePassManager;

}  // namespace

BattlePassManager& BattlePassManager::Instance() { return *battlePassManager; }
BattlePassManager::BattlePassManager() : CurSeasonName(GlobalInit::BattlePassSeasonName) {}

bool BattlePassManager::IsInBattlePass() const {
  return campaignInfoFromServer && startPackTime < clock.local() && clock.local() < endPackTime;
}
bool BattlePassManager::isOver() const { return endPackTime < clock.local(); }

}  // namespace play
