/*
 * Holds the one season object that all callers of Instance share.
 */
#include "game/season/battlepassmanager.h"

namespace play {

namespace {

Global<BattlePassManager> battlePassManager;

}  // namespace

BattlePassManager& BattlePassManager::Instance() { return *battlePassManager; }

}  // namespace play
