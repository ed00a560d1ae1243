#include "game/startup/load_scene.h"

#include <gtest/gtest.h>

#include "engine/content/assets.h"
#include "engine/content/scenes.h"
#include "engine/core/clock.h"
#include "engine/core/object.h"
#include "engine/device/application.h"
#include "engine/stories/object_path.h"
#include "engine/widgets/controls/bar.h"
#include "game/startup/global_init.h"
#include "tests/support/stage.h"

namespace play {
namespace {

struct Loading : testing::Test {
  Stage stage;
  /// Runs until the bar is full. Returns how often it went back, or stood still for three frames after its start.
  int Faults() {
    application->Launched();
    stage.Frames();
    const Ref<Bar> bar = FindOne<LoadScene>()->slider;
    int faults = 0, still = 0;
    for (int i = 0; i < 2000 && !*LoadScene::finished; ++i) {
      const float before = bar->value;
      stage.Frames();
      still = before > 0 && bar->value == before ? still + 1 : 0;
      if (still > 2 || bar->value < before) ++faults;
    }
    return faults;
  }
};

TEST_F(Loading, TheBarNeverStandsStillAndEndsWhenAllIsThere) {
  ASSERT_TRUE(LoadSceneNow("Launch"));
  EXPECT_EQ(Faults(), 0);
  ASSERT_TRUE(*LoadScene::finished);
  for (const char* scene : {"Merge", "Start", "Mine", "Water"}) EXPECT_TRUE(FindScene(scene)) << scene;
  EXPECT_TRUE(FindByPath("loading"));
  stage.Seconds(0.3);  // it fades
  EXPECT_FALSE(FindByPath("loading"));
}

/// The bar has a pace of its own, which doesn't depend on the frame rate.
TEST(LoadingBar, TakesNoLongerOnASlowPhone) {
  const auto seconds = [](double framesPerSecond) {
    Stage stage;
    LoadSceneNow("Launch");
    application->Launched();
    const double began = clock.realTime;
    while (!*LoadScene::finished && clock.realTime < began + 30) stage.Frame(1 / framesPerSecond);
    return clock.realTime - began;
  };
  const double expected = seconds(60);
  for (const double framesPerSecond : {15, 30, 120})
    EXPECT_NEAR(seconds(framesPerSecond), expected, 0.8) << framesPerSecond;
}

TEST_F(Loading, DevelopersGetOneCity) {
  ASSERT_TRUE(LoadSceneNow("Launch"));
  GlobalInit::Instance()->debug = true;
  GlobalInit::Instance()->cityScenename = "Water";
  Faults();
  EXPECT_TRUE(FindScene("Merge") && FindScene("Water"));
  EXPECT_FALSE(FindScene("Start"));
}

}  // namespace
}  // namespace play
