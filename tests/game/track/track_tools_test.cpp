#include <gtest/gtest.h>

#include "game/track/coins/coin_jump_curve.h"
#include "game/track/coins/curve.h"
#include "game/track/laying/track_scene_manager.h"
#include "tests/game/track/city_stage.h"

namespace play {
namespace {

TEST(TrackSceneManager, TellsOfEachFrameAndOnceOfTheEnd) {
  CityStage stage({"Start"});
  const TrackController& track = *TrackController::Instance();
  int updates = 0, ends = 0;
  const auto finish = [&](Routine routine) {
    updates = ends = 0;
    int frames = 0;
    for (; routine.Step(); ++frames) stage.Frames();
    EXPECT_GT(frames, 0);
    EXPECT_EQ(updates, frames);
    EXPECT_EQ(ends, 1);
  };
  finish(TrackSceneManager::LoadSceneAsync(
      "Mine", [&] { ++updates; }, [&] { ++ends; }));
  EXPECT_TRUE(track.GetCity(3));
  finish(TrackSceneManager::UnloadSceneAsync(
      "Mine", [&] { ++updates; }, [&] { ++ends; }));
  EXPECT_FALSE(track.GetCity(3));
  EXPECT_TRUE(track.GetCacheCity(3));
  EXPECT_FALSE(TrackSceneManager::UnloadSceneAsync("Mine", {}, {}).Step());
}

TEST(Curve, RunsThroughItsKeysAndRestsBeyondThem) {
  Curve curve;
  curve.AddKey(4, {10, 0, 8}, {0, 0, 4}, {0, 0, 4});
  curve.AddKey(2, {0, 6, 0}, {0, 0, 4}, {0, 0, 4});
  EXPECT_EQ(curve.Evaluate(0), glm::vec3(0, 6, 0));
  EXPECT_EQ(curve.Evaluate(3), glm::vec3(5, 3, 4));
  EXPECT_EQ(curve.Evaluate(2.5f).z, 2);
  curve.MoveKey(1, 6, {1, 2, 3});
  EXPECT_EQ(curve.Evaluate(9), glm::vec3(1, 2, 3));
  EXPECT_EQ(curve.min, 2);
  EXPECT_EQ(curve.max, 4);
}

TEST(CoinJumpCurve, InvertedSpeedPeaksWhereTheArcIsLevel) {
  for (const auto& [along, value] : {std::pair(0.0f, 0.0f), {0.25f, 0.3354f}, {0.5f, 1.0f}, {0.75f, 0.3354f}})
    EXPECT_NEAR(CoinJumpCurve::InvertedSpeed(along), value, 0.001) << along;
}

}  // namespace
}  // namespace play
