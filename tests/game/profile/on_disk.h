#pragma once

#include "engine/device/preferences.h"
#include "game/profile/player_info.h"

namespace play {

/// What the next start would find if the game were killed now. The test must have opened the preferences.
struct OnDisk {
  OnDisk() {
    preferences.Open();
    player.Load();
  }
  Preferences preferences;
  PlayerInfo player;
};

}  // namespace play
