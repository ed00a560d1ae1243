#pragma once

#include <string>
#include <vector>

#include "engine/content/assets.h"
#include "engine/content/scenes.h"
#include "engine/core/object.h"
#include "game/startup/init_assets.h"
#include "tests/game/profile/player.h"

namespace play {

/// The run and some of its cities, for a player who has had his introduction. No run has begun.
class CityStage : public PlayerStage {
 public:
  static std::vector<std::string> All() { return {"Start", "Mine", "Water", "Winter", "Harbour"}; }

  explicit CityStage(const std::vector<std::string>& cities = All()) {
    player().tutorialStep.Set(1);
    MakeObject("air").Add<InitAssets>();
    Copy(*Load<Template>("run/Run")->root);
    for (const std::string& city : cities) LoadSceneNow(city);
    Frames(3);
  }
};

}  // namespace play
