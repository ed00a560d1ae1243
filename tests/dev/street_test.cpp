/*
 * Plays the Street scene in a Stage and checks what comes out of a run: the runner's way and the
 * coins he takes, the music around a jingle, and the allocations of a warmed-up run. The tests
 * make the Stage first, load the scene into it, then step it by frames or seconds and compare the
 * state of the scene's components with the time that has passed.
 */
#include <gtest/gtest.h>

#include "dev/street/street_coin.h"
#include "dev/street/street_music.h"
#include "dev/street/street_runner.h"
#include "engine/content/assets.h"
#include "engine/content/scenes.h"
#include "engine/core/clock.h"
#include "engine/core/object.h"
#include "engine/sound/sound_source.h"
#include "tests/support/allocations.h"
#include "tests/support/stage.h"

namespace play {
namespace {

TEST(Street, TheRunnerTakesTheSameWayAtAnyFrameRate) {
  std::vector<bool> first;
  for (const int framesPerSecond : {60, 30, 120}) {
    Stage stage;
    ASSERT_TRUE(LoadSceneNow("Street"));
    StreetRunner& runner = *FindOne<StreetRunner>();
    const std::vector<StreetCoin*> coins = FindAll<StreetCoin>();
    // A coin counts once its shape was inactive after some frame, even if it becomes active again
    // later.
    std::vector<bool> taken(coins.size());
    float highest = 0;
    for (int i = 0; i < 10 * framesPerSecond; ++i) {
      stage.Frame(1.0 / framesPerSecond);
      highest = std::max(highest, runner.ground());
      for (std::size_t coin = 0; coin < coins.size(); ++coin)
        if (!coins[coin]->shape->active()) taken[coin] = true;
    }
    // At each rate, 10 * framesPerSecond frames last ten seconds together.
    EXPECT_NEAR(runner.object().position().z, runner.speed * 10, 0.01) << "nothing held him up at " << framesPerSecond;
    EXPECT_NEAR(highest, 25, 0.01) << "he was on the train";
    EXPECT_GT(std::count(taken.begin(), taken.end(), true), 40);
    EXPECT_EQ(stage.Errors(), 0);
    if (first.empty()) first = taken;
    else EXPECT_TRUE(taken == first) << framesPerSecond;
  }
}

TEST(Street, HeKeepsGoingWhenFramesAreLong) {
  Stage stage;
  ASSERT_TRUE(LoadSceneNow("Street"));
  StreetRunner& runner = *FindOne<StreetRunner>();
  clock.timeScale = 4;
  // The frames alternate between 0.07 and 0.1 seconds, and the expected way comes from
  // clock.gameTime, not from their sum.
  for (int i = 0; i < 200; ++i) stage.Frame(0.07 + 0.03 * (i % 2));
  EXPECT_NEAR(runner.object().position().z, runner.speed * clock.gameTime, 0.1);
}

TEST(Street, MusicGivesWayToAJingle) {
  Stage stage;
  ASSERT_TRUE(LoadSceneNow("Street"));
  StreetMusic& music = *FindOne<StreetMusic>();
  stage.Seconds(1);
  EXPECT_TRUE(music.tune->IsPlaying());
  music.PlayJingle();
  stage.Seconds(0.2);
  EXPECT_NEAR(music.tune->volume(), music.share, 0.001);
  // With the 0.2 seconds above, this passes the jingle's end.
  stage.Seconds(music.jingle->length());
  EXPECT_FALSE(music.jingle->IsPlaying());
  EXPECT_EQ(music.tune->volume(), 1);
}

TEST(Street, NoFrameOfARunAllocates) {
  Stage stage;
  SetSteadyLoading(true);
  ASSERT_TRUE(LoadSceneNow("Street"));
  stage.Seconds(60);  // until all has its largest size
  const std::size_t before = Allocations();
  stage.Seconds(11);
  EXPECT_EQ(Allocations() - before, 0u);
}

}  // namespace
}  // namespace play
