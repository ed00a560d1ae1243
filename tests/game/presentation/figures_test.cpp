/*
 * Asks a CharacterModel for figures and outfits and checks which of them can be seen and which
 * clips they play. A request starts a load that takes some frames, so most tests wait until no
 * loader is busy before they look. Others send further requests, or start and stop the idle
 * animations, while a load is still running, because the result must not depend on that order.
 */
#include <gtest/gtest.h>

#include <algorithm>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/draw/skin_renderer.h"
#include "engine/motion/clip_player.h"
#include "game/data/characters.h"
#include "game/presentation/models/character_customization.h"
#include "game/presentation/models/character_model.h"
#include "game/presentation/runner/avatar_animations.h"
#include "game/startup/addressable_customize.h"
#include "tests/game/profile/player.h"

namespace play {
namespace {

class FigureTest : public testing::Test {
 protected:
  PlayerStage stage;
  CharacterModel& model = *Copy(*Load<Template>("figures/Figure")->root).Get<CharacterModel>();

  /// The figures that can be seen, each with the number of its outfit.
  std::string Shown() const {
    // Gives "fox1 " for the fox in its second outfit. Two figures at once would both be listed, so
    // a comparison with one entry also proves that the others are gone.
    std::string shown;
    for (const AddressableCustomize* loader : model.GetAllBelow<AddressableCustomize>())
      if (const Object* skin = loader->model(); skin && skin->GetBelow<SkinRenderer>())
        shown += loader->object().name + std::to_string(loader->selectAssetIndex()) + " ";
    return shown;
  }
  bool Loads() const {
    return std::ranges::any_of(model.GetAllBelow<AddressableCustomize>(),
                               [](const auto* loader) { return loader->isLoading(); });
  }
  void Wait() {
    // The limit ends the wait even if a load never finishes. The 20 frames after it let the new
    // figure settle before it is checked.
    for (int frame = 0; frame < 5'000'000 && Loads(); ++frame) stage.Frames();
    stage.Frames(20);
  }
  void WearAndWait(const char* name, int outfit) {
    model.ChangeCharacterModel(name, outfit, false);
    Wait();
  }
};

TEST_F(FigureTest, TheLastRequestWins) {
  // No frame passes between these five requests. Whichever load ends last, only the fox in outfit
  // 1 may be left.
  for (const int outfit : {0, 1, 2}) model.ChangeCharacterModel("models/figures/courier", outfit, false);
  model.ChangeCharacterModel("models/figures/fox", 0, false);
  model.ChangeCharacterModel("models/figures/fox", 1, false);
  Wait();
  EXPECT_EQ(Shown(), "fox1 ");
}

TEST_F(FigureTest, NoLoadKeepsTheJetpackFarFromTheBack) {
  for (const char* name : {"courier", "tubist", "naturalist", "watchman"}) {
    // The joined string is a temporary, but it lives until the call returns, and so through the
    // whole wait.
    WearAndWait((std::string("models/figures/") + name).c_str(), 0);
    model.ShowFlypack(true);
    EXPECT_GT(model.meshFlypack.front()->object().localPosition().z, -7) << name;
  }
}

TEST_F(FigureTest, SomebodyIsAlwaysToBeSeen) {
  WearAndWait("models/figures/courier", 0);
  model.ChangeCharacterModel("models/figures/knight", 1, false);
  // Looks in each frame of the load, since the courier has to stay until the knight can take over.
  // A single frame without a figure ends the test.
  for (; Loads(); stage.Frames()) ASSERT_NE(Shown(), "");
  EXPECT_EQ(Shown(), "knight1 ");

  WearAndWait("models/figures/fox", 7);  // an outfit that doesn't exist
  EXPECT_EQ(Shown(), "fox0 ");
  EXPECT_NE(model.currentRender(), nullptr);
}

TEST_F(FigureTest, ASkinWithoutMenuAnimationsIsShown) {
  model.Get<CharacterCustomization>()->animations = "figures/nothing";
  WearAndWait("models/figures/courier", 0);
  EXPECT_EQ(Shown(), "courier0 ");
}

TEST_F(FigureTest, ACharacterIdlesInTheMenuUntilItIsOver) {
  // The wish is kept until a figure has loaded, and making it twice has the same effect as once.
  model.StartIdleAnimations();  // before a figure is there
  model.StartIdleAnimations();
  WearAndWait("models/figures/courier", 0);
  AvatarAnimations* avatar = model.currentAvatarAnimations();
  ASSERT_NE(avatar, nullptr);
  EXPECT_TRUE(avatar->PlayIdleAnimations());
  std::string done;
  // Looks once a second and notes each clip when it is first seen with some weight. `done`
  // therefore holds the names in order of appearance.
  for (int second = 0; second < 40; ++second) {
    for (const ClipState* state : model.GetAnimation()->States())
      if (state->enabled() && state->weight() > 0 && done.find(state->name()) == std::string::npos)
        done += state->name() + " ";
    stage.Seconds(1);
  }
  // Position 0 means that the greeting came first. More than three spaces mean at least four
  // different clips.
  EXPECT_EQ(done.find("hello"), 0u) << done;
  EXPECT_NE(done.find("idle"), std::string::npos) << done;
  EXPECT_GT(std::ranges::count(done, ' '), 3) << done;

  model.StopIdleAnimations();
  EXPECT_FALSE(avatar->PlayIdleAnimations());
  EXPECT_FALSE(model.GetAnimation()->Has("idle"));  // the menu's clips are gone
}

TEST_F(FigureTest, TheNextCharacterIdlesAsWell) {
  WearAndWait("models/figures/courier", 0);
  model.StartIdleAnimations();
  stage.Seconds(2);
  model.ChangeCharacterModel("models/figures/fox", 0, false);
  // The fox is still loading here, so the request has to reach the new figure and not just the
  // courier that is being replaced.
  model.StartIdleAnimations();
  Wait();
  EXPECT_TRUE(model.GetAnimation()->Has("hello"));
  model.StopIdleAnimations();
  for (const char* clip : {"hello", "idle"}) EXPECT_FALSE(model.GetAnimation()->Has(clip)) << clip;
}

/// The game stands still while a popup is open. The figure has to breathe as fast as always, even if a frame is slow.
TEST_F(FigureTest, ACharacterBreathesWhileTheGameStandsStill) {
  WearAndWait("models/figures/courier", 0);
  clock.timeScale = 0;
  model.StartUnscaleIdle(true);
  // A second start must not make the breath run twice as fast: it would then advance by 1 s
  // instead of 0.5 in the measurement below.
  model.StartUnscaleIdle(true);
  stage.Frame(0.3);  // a slow frame
  stage.Seconds(0.5);
  const ClipState* breath = model.GetAnimation()->State("idle");
  ASSERT_NE(breath, nullptr);
  // Measured after the slow frame, so the difference covers exactly the half second that follows.
  const float before = breath->time();
  stage.Seconds(0.5);
  EXPECT_NEAR(breath->time() - before, 0.5, 0.04);
  stage.Seconds(1);
  EXPECT_TRUE(model.GetAnimation()->State("hello") && model.GetAnimation()->State("hello")->enabled());
  model.StopIdleAnimations();
  EXPECT_FALSE(model.GetAnimation()->Has("idle"));
  // The clock isn't part of the fixture, so the test sets its speed back itself.
  clock.timeScale = 1;
}

}  // namespace
}  // namespace play
