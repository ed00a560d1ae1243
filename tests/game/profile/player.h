#pragma once

#include "game/data/characters.h"
#include "game/data/characterthemes.h"
#include "game/data/helmets.h"
#include "game/data/upgrades.h"
#include "engine/core/clock.h"
#include "engine/device/files.h"
#include "game/profile/playerinfo.h"
#include "game/progression/achievements.h"
#include "game/progression/chestsdata.h"
#include "game/progression/dailylandingawards.h"
#include "game/progression/levelexpmanager.h"
#include "tests/stage.h"

namespace play {

/// A stage with the game's tables, on which a player can start the game again and again.
class PlayerStage : public Stage {
 public:
  PlayerStage() { LoadTables(); }

  PlayerInfo& player() { return PlayerInfo::Instance(); }

  /// As if the process had ended and the game were started anew on the same files.
  PlayerInfo& StartAgain() {
    const std::string own = files->folder();
    const DateTime now = clock.utc();
    GlobalBase::ResetAll();
    clock = {};
    clock.SetUtc(now);
    files->Open(own);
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
