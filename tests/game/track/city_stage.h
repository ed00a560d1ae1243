#pragma once

#include <string>
#include <vector>

#include "engine/content/assets.h"
#include "engine/content/scenes.h"
#include "engine/core/object.h"
#include "engine/core/text.h"
#include "game/run/runner/character.h"
#include "game/run/tutorial/tutorial_controller.h"
#include "game/startup/init_assets.h"
#include "game/track/laying/track_controller.h"
#include "tests/game/profile/player.h"

namespace play {

/// The run and some of its cities, for a player who has finished the tutorial. No run has begun yet.
class CityStage : public PlayerStage {
 public:
  /// What a frame of the run may cost. 12 of the 150 draw calls are for the interface.
  static constexpr int maxDrawCalls = 150 - 12, maxTriangles = 150'000;

  static std::vector<std::string> All() { return {"Start", "Mine", "Water", "Winter", "Harbour"}; }
  static std::vector<std::string> Worlds() { return {"CrazyRunner", "TeamWork"}; }  // of the season's modes

  explicit CityStage(const std::vector<std::string>& cities = All()) {
    player().tutorialStep.Set(TutorialStep::EndTutorial);
    MakeObject("air").Add<InitAssets>();
    Copy(*Load<Template>("run/Run")->root);
    for (const std::string& city : cities) LoadSceneNow(city);
    Frames(3);
  }

  void OpenAllCities() {
    Play("profile AmountOfLevel 25");
    Play("preference NewPlayCanEnterMineAmount 10");
  }

  /// Where the runner is, for a message.
  static std::string Place() {
    const float z = Character::Instance()->z;
    std::string place = Format("at {0}", {z});
    for (const Ref<TrackPiece>& piece : TrackController::Instance()->activeTrackPieces)
      if (const float along = z - piece->object().position().z; along >= 0 && along < piece->zSize)
        place += Format(", {0} along {1}", {along, piece->Path()});
    return place;
  }
};

}  // namespace play
