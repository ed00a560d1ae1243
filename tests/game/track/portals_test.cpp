/*
 * Lays track far ahead with nobody running on it and checks where portals, chests and landings end
 * up. The tests that lay track first restart the one shared controller, then pass it a growing
 * distance, as a runner's progress would. Level and number of runs go in through the stage before
 * the restart. Changing city or starting a flight replaces what is already laid ahead, so the
 * order of laying, moving the runner and changing decides each result.
 */
#include <gtest/gtest.h>

#include <set>

#include "game/run/game_stats.h"
#include "game/track/laying/track.h"
#include "tests/game/track/city_stage.h"

namespace play {
namespace {

/// All cities. The track is laid without a runner.
class Laying : public testing::Test {
 protected:
  struct RunSummary {
    std::set<int> portalsTo;
    int changesOfPart = 0;
  };
  // A piece stays active over several steps, so it counts only if it ends beyond the farthest end
  // seen so far. With that end at 300, a piece up to 300 is skipped, and one up to 480 counts and
  // moves the end to 480.
  RunSummary LayARun(int level, int run) {
    stage.Play(Format("profile AmountOfLevel {0}", {level}));
    stage.Play(Format("preference NewPlayCanEnterMineAmount {0}", {run}));
    track.Restart();
    RunSummary seen;
    for (float z = 0, end = 0; z < 200'000; z += 100) {
      track.LayTrackPieces(z);
      for (const Ref<TrackPiece>& piece : track.activeTrackPieces) {
        if (piece->End() <= end) continue;
        end = piece->End();
        if (piece->trackPieceType == TrackPieceType::CityTransition) seen.portalsTo.insert(piece->nextCityOrder);
        seen.changesOfPart += piece->trackPieceType == TrackPieceType::SubsceneTransition;
      }
    }
    return seen;
  }

  CityStage stage;
  TrackController& track = *TrackController::Instance();
};

/// If no other city is open, no portal is due: the parts of the city change as usual, and nothing is logged.
TEST_F(Laying, OffersPortalsToTheOpenCitiesOnly) {
  struct Case {
    int level, run;
    std::set<int> open;
  };
  // City 3 depends on the number of runs: it is closed in run 3, open in run 4, and closed again
  // in the case with level 5 and run 2. The others depend on the level, as 4 and 5 show for city
  // 1, and 24 and 25 for city 4.
  for (const auto& [level, run, open] : {Case{1, 3, {}}, Case{1, 4, {3}}, Case{4, 9, {3}}, Case{5, 2, {1}},
                                         Case{15, 9, {1, 2, 3}}, Case{24, 9, {1, 2, 3}}, Case{25, 9, {1, 2, 3, 4}}}) {
    const RunSummary seen = LayARun(level, run);
    EXPECT_EQ(seen.portalsTo, open) << "level " << level << ", run " << run;
    EXPECT_GT(seen.changesOfPart, 35) << "level " << level << ", run " << run;
  }
  EXPECT_EQ(stage.Errors(), 0);
}

TEST_F(Laying, OffersPortalsToAForcedCityAloneAnnouncedOrNot) {
  // Level 1 alone wouldn't open city 2, and level 25 would open others besides it, so both cases
  // show that the forced order wins. The sign makes no difference to the destination.
  for (const auto& [forced, level] : {std::pair(2, 1), {-2, 25}}) {
    stage.player().forceNextCityOrder.Set(forced);
    EXPECT_EQ(LayARun(level, 9).portalsTo, std::set{2}) << forced;
  }
}

TEST_F(Laying, PutsAChestAfterThePortalThatHidTheLast) {
  Character& runner = *Character::Instance();
  // Gives up after 200 steps of 100 and then returns 0, so a track without chests fails the test
  // instead of hanging it.
  const auto runToAChest = [&] {
    for (int steps = 0; track.nextChestIndex == 0 && steps < 200; ++steps, runner.z += 100)
      track.LayTrackPieces(runner.z);
    return track.nextChestIndex;
  };
  track.Restart();
  runner.z = 0;
  ASSERT_EQ(runToAChest(), 1);
  // The chest is laid but still ahead of the runner here, so the change of city takes it away and
  // the index has to go back to 0.
  track.nextTrackOrder = 1;
  runner.z = track.ChangeToNextCity();
  EXPECT_EQ(track.nextChestIndex, 0);
  EXPECT_EQ(runToAChest(), 1);

  runner.z = track.activeTrackPieces.back()->End();
  track.ChangeToNextCity();
  EXPECT_EQ(track.nextChestIndex, 1) << "The runner has passed the chest.";
}

TEST_F(Laying, PutsAnotherChestAfterAFlightOverOne) {
  Character& runner = *Character::Instance();
  // The first number is where the flight starts, measured from the start of the chest's piece.
  // From -500 and 100 the chest is flown over and becomes due again; from 250 it is already behind
  // and stays counted.
  for (const auto& [along, next] : {std::pair{-500, 0}, {100, 0}, {250, 1}}) {
    track.Restart();
    const TrackPiece* piece = nullptr;
    for (runner.z = 0; !piece; runner.z += 100) {
      track.LayTrackPieces(runner.z);
      const auto found = std::ranges::find(track.activeTrackPieces, TrackPieceType::Chest,
                                           [](const auto& each) { return each->trackPieceType; });
      if (found != track.activeTrackPieces.end()) piece = found->get();
    }
    stage.Seconds(1);  // the content of a piece is created over several frames
    runner.z = piece->object().position().z + static_cast<float>(along);
    track.LayJetpackPieces(runner.z, 7000);
    EXPECT_EQ(track.nextChestIndex, next) << "from " << along << " along its piece";
  }
}

/// The way out of the mine doesn't move the runner ahead, so no distance has to be left out of the score.
TEST_F(Laying, CountsTheDistanceAcrossTheEndOfTheMine) {
  track.Restart();
  track.LayTrackPieces(0);
  GameStats& stats = GameStats::Instance();
  stats.meters = 10;
  stats.CalculateScore();
  track.nextTrackOrder = 1;
  track.ChangeToNextCity();
  stats.meters = 20;
  stats.CalculateScore();
  // All 20 count, including the 10 from before the change.
  EXPECT_EQ(stats.score(), 20 * stage.player().scoreMultiplier());
}

/// As when a jetpack is taken at the end of a head start.
TEST_F(Laying, LeavesTheLandingInFrontOfTheRunnerWhereItIs) {
  for (int round = 0; round < 20; ++round) {
    track.Restart();
    track.LayTrackPieces(0);
    const float landing = track.LayJetpackPieces(0, 7000);
    const Ref<TrackPiece> first = track.activeTrackPieces.back();
    // The second flight starts 70 before the landing of the first, and that landing mustn't be
    // moved.
    EXPECT_GE(track.LayJetpackPieces(landing - 70, 6820), 6820);
    EXPECT_EQ(first->object().position().z, landing);
    for (std::size_t i = 1; i < track.activeTrackPieces.size(); ++i)
      if (const float start = track.activeTrackPieces[i]->object().position().z; start > landing - 170) {
        EXPECT_EQ(start, track.activeTrackPieces[i - 1]->End()) << "a hole in the track";
      }
  }
}

TEST_F(Laying, HasCitiesWithNamesThatOpenAtTheirLevels) {
  for (const auto& [level, name] :
       {std::pair{0, "Start"}, {1, "Mine"}, {5, "Water"}, {15, "Winter"}, {25, "Harbour"}}) {
    // A null city has to stop the test here, because the lines below dereference it.
    const City* city = track.GetCityWithLockedTaskSet(level);
    ASSERT_TRUE(city) << name;
    EXPECT_EQ(city->cityName, name);
    EXPECT_NO_THROW(city->CityName());
    EXPECT_TRUE(city->cityImage) << name;
    EXPECT_TRUE(FindObject("Silhouette")->Child(city->sceneName)) << name;
  }
}

}  // namespace
}  // namespace play
