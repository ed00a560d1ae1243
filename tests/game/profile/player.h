#pragma once

#include "engine/core/clock.h"
#include "engine/device/disk_worker.h"
#include "engine/device/files.h"
#include "game/data/character_themes.h"
#include "game/data/characters.h"
#include "game/data/helmets.h"
#include "game/data/upgrades.h"
#include "game/profile/player_info.h"
#include "game/progression/chests/chests_data.h"
#include "game/progression/daily/daily_landing_awards.h"
#include "game/progression/levels/level_exp_manager.h"
#include "game/progression/missions/achievements.h"
#include "tests/support/stage.h"

namespace play {

/// A stage with the game's tables, on which a player can start the game again and again.
class PlayerStage : public Stage {
 public:
  PlayerStage() { LoadTables(); }

  PlayerInfo& player() { return PlayerInfo::Instance(); }

  /// Starts the game again on the same files, as if its process had ended. Without `opensPreferences` the preferences
  /// begin empty, and stay in memory.
  PlayerInfo& RestartGame(bool opensPreferences = false) {
    const std::string own = files->folder();
    const DateTime now = clock.utc();
    GlobalBase::ResetAll();
    clock = {};
    clock.SetUtc(now);
    files->Open(own);
    diskWorker->synchronous = true;
    if (opensPreferences) preferences->Open();
    LoadTables();
    return player();
  }

 private:
  static void LoadTables() {
    Characters::LoadFile();
    Helmets::Load();
    Upgrades::LoadFile();
    CharacterThemes::LoadFile();
    TasksData::LoadFiles();
    Achievements::LoadFile();
    LevelExpManager::LoadFile();
    ChestsData::LoadFile();
    DailyLandingAwards::LoadFile();
  }
};

}  // namespace play
