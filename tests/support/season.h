#pragma once

#include <string>

#include "engine/core/clock.h"
#include "game/season/pass/battle_pass_manager.h"

namespace play {

/// Sets the dates of this build's season as if the server had named them, but without resetting any progress.
inline void SetSeason(Duration sinceStart, Duration untilEnd) {
  BattlePassManager::OnLineSeasonName.Set(BattlePassManager::Instance().CurSeasonName);
  BattlePassManager::Local_startPackTime.Set(std::to_string((clock.utc() - sinceStart).unixSeconds()));
  BattlePassManager::Local_endPackTime.Set(std::to_string((clock.utc() + untilEnd).unixSeconds()));
}

}  // namespace play
