/*
 * Plays three scenes with random swipes and reports each place where the runner stands still
 * without a crash or a stumble. The test sets up the game in the scene named by its parameter,
 * then steps frame by frame, starting a new run whenever the last one has ended. A place is
 * reported as a piece of track and a distance into it, which helps to find the obstacle.
 */
#include <gtest/gtest.h>

#include "engine/content/assets.h"
#include "engine/content/scenes.h"
#include "engine/core/random.h"
#include "engine/core/text.h"
#include "game/run/game.h"
#include "game/run/runner/character.h"
#include "game/run/states/character_state.h"
#include "game/startup/global_init.h"
#include "game/startup/init_assets.h"
#include "game/track/laying/track_controller.h"
#include "tests/game/profile/player.h"

namespace play {
namespace {

// A piece covers its start but not its end, so a z on a seam belongs to the next piece. With a
// piece from 300 to 400, a z of 342.7 gives its name "at 42".
std::string DescribePosition(float z) {
  for (const Ref<TrackPiece>& piece : TrackController::Instance()->activeTrackPieces)
    if (const float from = piece->object().position().z; from <= z && piece->End() > z)
      return Format("{0} at {1}", piece->object().name, static_cast<int>(z - from));
  return "nowhere";
}

class Streets : public testing::TestWithParam<const char*> {};

/// Nothing may stop the runner without a stumble or a crash, even if the player swipes at random.
TEST_P(Streets, NothingStopsTheRunnerSilently) {
  PlayerStage stage;
  stage.Play("introduced");
  MakeObject("settings").Add<GlobalInit>([](GlobalInit& settings) {
    settings.debug = true;
    settings.cityScenename = GetParam();
  });
  MakeObject("air").Add<InitAssets>();
  Copy(*Load<Template>("run/Run")->root);
  ASSERT_TRUE(LoadSceneNow(GetParam()));
  stage.Frames(3);
  Game& game = *Game::Instance();
  Character& runner = *Character::Instance();
  constexpr SwipeDir moves[] = {SwipeDir::Left, SwipeDir::Right, SwipeDir::Up, SwipeDir::Down};
  constexpr int tenMinutes = 10 * 60 * 60, halfASecond = 30;
  for (int frame = 0, still = 0; frame < tenMinutes; ++frame) {
    if (game.isDead || !game.IsInGame()) {
      game.StartTopMenu();
      stage.Frames(2);
      // Equal limits leave the run one speed from start to end.
      game.speed.min = game.speed.max = random.From(110.0f).UpTo(220.0f);
      game.StartNewRun(false, false);
      while (runner.z <= 0) stage.Frames();
    }
    // One frame in twenty swipes on average, about three times a second at 60 frames.
    if (random.Below(20) == 0) game.characterState()->HandleSwipe(moves[random.Below(4)]);
    const float before = runner.z;
    stage.Frames();
    // Moving backwards counts as standing still, too. At speed 110 a frame covers about 1.8, far
    // above the 0.05.
    still = runner.z - before < 0.05f ? still + 1 : 0;
    // Comparing with == reports a long stop once, and the loop goes on to find other places.
    if (still == halfASecond && !game.isDead && !runner.newIsInStumbling) ADD_FAILURE() << DescribePosition(runner.z);
  }
}

INSTANTIATE_TEST_SUITE_P(Run, Streets, testing::Values("Start", "Water", "Mine"),
                         [](const auto& info) { return std::string(info.param); });

}  // namespace
}  // namespace play
