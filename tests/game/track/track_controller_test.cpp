/*
 * Checks how the track is laid and how the things on it behave, in a real city scene. Begin loads
 * the run and the scene and resets the track once, so each test starts with nothing laid. The
 * tests of the laying mostly go through LayTo, which asks for track in steps and keeps a record of
 * what was laid. Those of single things place a copy by hand, wake it and let the stage's frames
 * pass before they look at it.
 */
#include "game/track/laying/track_controller.h"

#include <gtest/gtest.h>

#include <algorithm>

#include "engine/content/assets.h"
#include "engine/content/scenes.h"
#include "engine/core/clock.h"
#include "engine/core/object.h"
#include "engine/motion/clip_player.h"
#include "engine/physics/box_collider.h"
#include "engine/physics/capsule_collider.h"
#include "engine/sound/sound_source.h"
#include "engine/widgets/picture.h"
#include "engine/widgets/text/label.h"
#include "game/run/game.h"
#include "game/run/runner/character.h"
#include "game/run/states/mine_car.h"
#include "game/run/tutorial/tutorial_controller.h"
#include "game/startup/init_assets.h"
#include "game/track/coins/coin_bag.h"
#include "game/track/coins/coin_pool.h"
#include "game/track/laying/unlock_new_screen_popup.h"
#include "game/track/obstacles/flag_object.h"
#include "game/track/obstacles/kicked_in_fly.h"
#include "game/track/obstacles/mine_black_cat_controller.h"
#include "game/track/obstacles/moving_train.h"
#include "tests/game/profile/player.h"

namespace play {
namespace {

/// The old town, laid without a runner. The test says how far the runner would be.
class TrackTest : public testing::Test {
 protected:
  static TrackController& Begin(PlayerStage& stage) {
    stage.player().tutorialStep.Set(TutorialStep::EndTutorial);
    MakeObject("air").Add<InitAssets>();
    Copy(*Load<Template>("run/Run")->root);
    LoadSceneNow("Start");
    stage.Frames(2);
    TrackController& track = *TrackController::Instance();
    track.Restart();
    track.ResetALLtrack();
    return track;
  }

  // The start is copied when the piece is first seen, so a later move of the piece doesn't change
  // the record.
  struct LaidPiece {
    TrackPiece* piece;
    float start;
  };
  /// Lays the track up to `end`, and returns all its pieces in their order.
  std::vector<LaidPiece> LayTo(float end) {
    std::vector<LaidPiece> laid;
    // Pieces stay active over several steps, so one is recorded only if it starts beyond the last
    // one recorded. This relies on the active pieces being listed in the order of their starts.
    for (float z = 0; z < end; z += 100) {
      track.LayTrackPieces(z);
      for (const Ref<TrackPiece>& piece : track.activeTrackPieces) {
        const float start = piece->object().position().z;
        if (laid.empty() || start > laid.back().start) laid.push_back({piece.get(), start});
      }
    }
    return laid;
  }
  PlayerStage stage;
  // Has to be declared after the stage: members are initialized in the order of their declaration,
  // and Begin already uses the stage.
  TrackController& track = Begin(stage);
};

TEST_F(TrackTest, LiesWithoutGapsAndNeverUnderTheRunner) {
  float end = 0;
  for (const auto& [piece, start] : LayTo(30000)) {
    EXPECT_FLOAT_EQ(start, end) << piece->object().name;
    end = start + piece->zSize;
  }
  // LayTo(30000) asks for the last time at 29900, so the track has to reach at least 100 ahead of
  // the distance it is given.
  EXPECT_GE(end, 30000);
  EXPECT_EQ(stage.Errors(), 0);
}

/// A moved piece would have all its colliders placed again, and each run begins by putting every piece out of sight.
TEST_F(TrackTest, PiecesThatAreOutOfSightStayThere) {
  const auto stamps = [] {
    std::vector<std::uint32_t> all;
    for (const TrackPiece* piece : FindAll<TrackPiece>(true)) all.push_back(piece->object().PoseStamp());
    return all;
  };
  const std::vector<std::uint32_t> before = stamps();
  // Begin has already reset the track, so this second reset finds every piece put away and may not
  // change a single stamp.
  track.ResetALLtrack();
  EXPECT_EQ(stamps(), before);
}

TEST_F(TrackTest, PutsAChestOnTheFirstPieceFromEachDistanceOn) {
  const std::vector<LaidPiece> laid = LayTo(50000);
  for (const int distance : {3500, 11000, 25000, 48000}) {
    const auto first =
        std::ranges::find_if(laid, [&](const LaidPiece& each) { return each.start >= static_cast<float>(distance); });
    ASSERT_NE(first, laid.end());
    // A change to the next part is laid together with the piece after it, so the chest comes one piece later.
    const bool isBehindChange =
        first != laid.begin() && std::prev(first)->piece->trackPieceType == TrackPieceType::SubsceneTransition;
    EXPECT_EQ((isBehindChange ? std::next(first) : first)->piece->trackPieceType, TrackPieceType::Chest) << distance;
  }
  // The loop above finds a chest for each distance, and this count rules out further ones in
  // between.
  EXPECT_EQ(
      std::ranges::count(laid, TrackPieceType::Chest, [](const LaidPiece& each) { return each.piece->trackPieceType; }),
      4);
}

TEST_F(TrackTest, LeadsFromOnePartToTheNextAfterItsLength) {
  float began = 0;
  int changes = 0;
  for (const auto& [piece, start] : LayTo(30000)) {
    if (piece->trackPieceType != TrackPieceType::SubsceneTransition) continue;
    // Measured from the end of the last change to the start of this one, so the changes themselves
    // don't count. The limits depend on the part: 4500 to 7300 for part 0, and 1600 to 3400 for
    // the others, with 800 of each upper limit as slack for whole pieces.
    const float length = start - began;
    EXPECT_GT(length, piece->subscene == 0 ? 4500 : 1600);
    EXPECT_LT(length, (piece->subscene == 0 ? 6500 : 2600) + 2 * 400);
    began = start + piece->zSize;
    ++changes;
  }
  EXPECT_GE(changes, 5);
}

TEST_F(TrackTest, GoesOnWithoutAChestWhereThereIsNone) {
  track.GetCurrentSubScene()->trackPieces.erase(TrackPieceType::Chest);
  // 4400 lies beyond the first chest's distance of 3500, but before 4500, where the first part may
  // end at the earliest. So the part without a chest is still the current one when the chest is
  // due, and exactly one error is expected.
  const std::vector<LaidPiece> laid = LayTo(4400);
  EXPECT_GE(laid.back().start + laid.back().piece->zSize, 4400);
  EXPECT_EQ(stage.Errors(), 1);
}

TEST_F(TrackTest, GivesAllCoinsBack) {
  track.LayTrackPieces(0);
  stage.Seconds(2);
  CoinPool& pool = *CoinPool::Instance();
  // Without coins out at this point, the check for zero below would prove nothing.
  EXPECT_GT(pool.numberOfActiveCoins, 10);
  track.DeactivateTrackPieces();
  EXPECT_EQ(pool.numberOfActiveCoins, 0);
}

/// The runner can pass the obstacles at once, but the player sees them sink.
TEST_F(TrackTest, HidesObstaclesAndPutsThemBack) {
  track.LayTrackPieces(0);
  stage.Seconds(2);
  TrackPiece& piece = *track.activeTrackPieces.front();
  const auto standing = [&] {
    return std::ranges::count_if(piece.GetAllBelow<FlagObject>(),
                                 [](const FlagObject* each) { return each->object().position().y > -500; });
  };
  // Counts apart from the standing ones, because an obstacle has to lose its colliders while it
  // can still be seen. Colliders that don't belong to a flagged object, such as the ground, are
  // left out.
  const auto solid = [&] {
    return std::ranges::count_if(piece.GetAllBelow<Collider>(), [](const Collider* each) {
      return each->GetAbove<FlagObject>() && each->enabled() && each->object().position().y > -500;
    });
  };
  const auto all = standing(), allSolid = solid();
  ASSERT_GT(all, 0);
  ASSERT_GT(allSolid, 0);
  // The first round restores the obstacles while they are still sinking, when all of them count as
  // standing after 0.1 s. The second restores them after they are gone, when none is left above
  // -500 after 1 s.
  for (const float seconds : {0.1f, 1.0f}) {
    track.LayEmptyPieces(0, 1000);
    // The second call meets obstacles that are already hidden. It mustn't spoil what the restoring
    // needs to bring them all back.
    track.LayEmptyPieces(0, 1000);
    EXPECT_EQ(solid(), 0);
    stage.Seconds(seconds);
    EXPECT_EQ(solid(), 0);
    EXPECT_EQ(standing(), seconds < 0.3f ? all : 0) << "after " << seconds << " s";
    piece.RestoreHiddenObstacles();
    EXPECT_EQ(standing(), all);
    EXPECT_EQ(solid(), allSolid);
  }
}

TEST_F(TrackTest, AnnouncesANewCityOnce) {
  LoadSceneNow("Water");
  stage.Frames(2);
  stage.player().forceNextCityOrder.Set(1);
  Object& layout = Copy(*Load<Template>("Prefabs/popups/UnlockNewScreenPopup")->root);
  layout.Get<UnlockNewScreenPopup>()->Show();
  EXPECT_EQ(layout.Get<UnlockNewScreenPopup>()->contentLbl->text,
            "Portals now lead here: Lagoon Quarter. Mind the gap.");
  EXPECT_TRUE(layout.Get<UnlockNewScreenPopup>()->cityTexture->texture);
  // Show has used up the 1 that was set above, so the same city isn't announced again.
  EXPECT_EQ(stage.player().forceNextCityOrder(), -1);
}

// ---- things on the track

TEST_F(TrackTest, WhatIsKickedFarOutFliesAhead) {
  Object& ball = Copy(*Load<Template>("City/things/BallKicked")->root);
  // Far from the origin, a flight that wasn't reckoned from the ball's own position would miss the
  // 30500 below.
  ball.SetPosition({20, 0, 30000});
  ball.Get<KickedInFly>()->BeTouched();
  stage.Seconds(0.8);
  EXPECT_GT(ball.position().z, 30500);
  EXPECT_GT(ball.position().y, 100);
}

TEST_F(TrackTest, ATrainMeetsTheRunnerAtItsPositionAndStopsAfterACrash) {
  Object& train = Copy(*Load<Template>("City/things/TrainMoving")->root);
  train.SetPosition({0, 0, 300});
  const auto front = [&] { return train.children().front()->position().z; };
  Character& runner = *Character::Instance();
  runner.object().SetPosition({20, 0, 0});
  train.Get<TrackObject>()->Activate();
  stage.Frames(1);
  // The front is ahead of the train's own position by 0.6 times the distance still to run: 300
  // away gives 300 + 180 = 480. With the runner at 300 nothing is left to add, so they meet there.
  EXPECT_NEAR(front(), 300 + 0.6 * 300, 1);
  runner.object().SetPosition({20, 0, 300});
  stage.Frames(1);
  EXPECT_NEAR(front(), 300, 1);
  MovingO::ActivateAutoPilot();
  runner.object().SetPosition({20, 0, 250});
  stage.Frames(1);
  // A moving train would now be at 300 + 0.6 * 50 = 330. It stays at 300 because the autopilot has
  // stopped it.
  EXPECT_NEAR(front(), 300, 1);
}

/// A portal can move the runner past a crocodile that hasn't snapped yet.
TEST_F(TrackTest, ACrocodileSnapsOnlyAtARunnerWhoIsStillComing) {
  // The three cases are too far ahead, within reach, and already behind the runner.
  for (const auto& [ahead, snaps] : {std::pair{100, false}, {50, true}, {-250, false}}) {
    Object& crocodile = CopyAt(*Load<Template>("City/things/CrocodileSnapping")->root, {0, 0, ahead});
    crocodile.Get<TrackObject>()->Activate();
    stage.Frames(2);
    EXPECT_EQ(crocodile.GetBelow<ClipPlayer>()->State("snap")->enabled(), snaps) << ahead;
    Destroy(&crocodile);
  }
}

TEST_F(TrackTest, OnlyATrainThatWasHeardGoesOnAfterAPause) {
  Object& train = Copy(*Load<Template>("City/things/TrainMoving")->root);
  train.SetPosition({0, 0, 100});
  const SoundSource& sound = *train.Get<SoundSource>();
  const auto pause = [] {
    Game::Instance()->OnPauseChange(true);
    Game::Instance()->OnPauseChange(false);
  };
  train.Get<TrackObject>()->Activate();
  stage.Seconds(1);
  pause();
  EXPECT_TRUE(sound.IsPlaying());
  // By now the train has been awake for 5 seconds. A resume that started every sound again would
  // fail here.
  stage.Seconds(4);
  pause();
  EXPECT_FALSE(sound.IsPlaying());
}

TEST_F(TrackTest, TheSceneInTheMineDoesWithoutACat) {
  Object& scene = MakeObject("scene");
  scene.Add<BoxCollider>([](BoxCollider& box) { box.trigger = true; });
  scene.Add<TrackObject>();
  auto& blast = scene.Add<MineBlackCatController>([](MineBlackCatController& made) { made.hide = true; });
  stage.Frames(1);
  Game::Instance()->currentLevelSpeed = 200;
  scene.Get<TrackObject>()->Activate();
  // The box's center lies 300 before the scene, 1.5 times the speed of 200, which is set before
  // the scene is activated.
  EXPECT_FLOAT_EQ(scene.Get<BoxCollider>()->center().z, -300);
  blast.ContactBegan(*Character::Instance()->characterCollider);
  EXPECT_TRUE(MineCar::Instance()->IntoNewCar);
  // Gives whatever the contact has started time to run, so that an error from the lack of a cat
  // would show up in the count.
  stage.Seconds(1);
  EXPECT_EQ(stage.Errors(), 0);
}

}  // namespace
}  // namespace play
