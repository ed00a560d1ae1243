/*
 * Checks independent helpers: random choice by weight, bit flags, digit counting, loading and
 * unloading of a scene, curves and the frame rate. The first three and the curve are plain
 * calculations, tried at their limits. The other two need a stage that runs frames, because their
 * results build up over time.
 */
#include <gtest/gtest.h>

#include "engine/core/clock.h"
#include "game/reserve/alias_method.h"
#include "game/reserve/curve.h"
#include "game/reserve/fps.h"
#include "game/reserve/int_mask.h"
#include "game/reserve/track_scene_manager.h"
#include "game/reserve/utility.h"
#include "tests/game/track/city_stage.h"

namespace play {
namespace {

TEST(AliasMethod, PicksAsOftenAsTheProbabilitiesSay) {
  // A fixed seed makes the draws the same at each run, so the tolerance can't fail by chance now
  // and then.
  Random chance(7);
  for (const std::vector<double>& probabilities : {std::vector{0.25, 0.75}, {0.5, 0.5}, {1.0}, {0.1, 0.2, 0.0, 0.7}}) {
    AliasMethod method(probabilities, chance);
    std::vector<double> frequencies(probabilities.size());
    constexpr int picks = 20000;
    // Each pick adds its share of the whole, so the sums can be compared with the probabilities
    // directly. The lists include a certain result and one with probability zero.
    for (int i = 0; i < picks; ++i) frequencies[static_cast<std::size_t>(method.next())] += 1.0 / picks;
    for (std::size_t i = 0; i < probabilities.size(); ++i) EXPECT_NEAR(frequencies[i], probabilities[i], 0.02);
  }
  EXPECT_THROW(AliasMethod({}, chance), std::out_of_range);
}

TEST(IntMask, ChangesOneFlag) {
  IntMask letters = 0b100;
  // Bit numbers wrap at 32, so 33 sets bit 1. Bit 31 is the sign bit and must work like the
  // others; once it is cleared, bits 1 and 2 remain.
  letters.Set(33);
  letters.Set(31);
  EXPECT_TRUE(letters[1] && letters[2] && letters[31] && !letters[0]);
  letters.Set(31, false);
  EXPECT_EQ(letters, 0b110);
}

TEST(NumberOfDigits, LeavesTheSignOut) {
  // Zero counts as one digit. INT_MIN is the hard case, as its positive value doesn't fit into an
  // int.
  for (const auto& [number, digits] : {std::pair(0, 1), {-7, 1}, {10, 2}, {-100, 3}, {INT_MIN, 10}})
    EXPECT_EQ(NumberOfDigits(number), digits) << number;
}

TEST(TrackSceneManager, ReportsEachFrameAndTheEndOnce) {
  CityStage stage({"Start"});
  const TrackController& track = *TrackController::Instance();
  int updates = 0, ends = 0;
  // Steps the routine to its end with one stage frame after each step. The callbacks passed in
  // count into the same two variables, which are reset here for each run. Updates must match the
  // frames, and the end must be reported once.
  const auto finish = [&](Routine routine) {
    updates = ends = 0;
    int frames = 0;
    for (; routine.Step(); ++frames) stage.Frames();
    EXPECT_GT(frames, 0);
    EXPECT_EQ(updates, frames);
    EXPECT_EQ(ends, 1);
  };
  finish(TrackSceneManager::LoadSceneAsync("Mine", [&] { ++updates; }, [&] { ++ends; }));
  EXPECT_TRUE(track.GetCity(3));
  finish(TrackSceneManager::UnloadSceneAsync("Mine", [&] { ++updates; }, [&] { ++ends; }));
  EXPECT_FALSE(track.GetCity(3));
  // Unloading moves the city to the cache. A second unload has nothing left to do and ends at its
  // first step, even with empty callbacks.
  EXPECT_TRUE(track.GetCacheCity(3));
  EXPECT_FALSE(TrackSceneManager::UnloadSceneAsync("Mine", {}, {}).Step());
}

TEST(Curve, RunsThroughItsKeysAndRestsBeyondThem) {
  Curve curve;
  // The later key is added first, so the curve has to sort its keys itself.
  curve.AddKey(4, {10, 0, 8}, {0, 0, 4}, {0, 0, 4});
  curve.AddKey(2, {0, 6, 0}, {0, 0, 4}, {0, 0, 4});
  EXPECT_EQ(curve.Evaluate(0), glm::vec3(0, 6, 0));
  // Halfway between the keys, equal tangents cancel out and each coordinate is the average. In z
  // the slope of 4 matches the rise from 0 to 8 over two units, so z is a straight line and 2.5
  // gives 2.
  EXPECT_EQ(curve.Evaluate(3), glm::vec3(5, 3, 4));
  EXPECT_EQ(curve.Evaluate(2.5f).z, 2);
  // Index 1 is the key at 4, counted in sorted order. Beyond its new place at 6 the curve rests on
  // the new value, while min and max keep what they were.
  curve.MoveKey(1, 6, {1, 2, 3});
  EXPECT_EQ(curve.Evaluate(9), glm::vec3(1, 2, 3));
  EXPECT_EQ(curve.min, 2);
  EXPECT_EQ(curve.max, 4);
}

TEST(Device, ShowsDevelopersTheFrameRate) {
  Stage stage;
  const FPS& fps = MakeObject("fps").Add<FPS>();
  // Twenty frames make two thirds of a second, enough for a reading.
  for (int i = 0; i < 20; ++i) stage.Frame(1.0 / 30);
  EXPECT_NEAR(fps.fps(), 30, 0.01);
  clock.timeScale = 0;  // a pause isn't measured
  stage.Frames(60);
  EXPECT_NEAR(fps.fps(), 30, 0.01);
}

}  // namespace
}  // namespace play
