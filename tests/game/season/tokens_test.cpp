/*
 * Checks how battle pass tokens are spaced, counted and shown during a run, and how many an
 * automatic player meets in a whole one. The fixture keeps one token spot and lays it again ahead
 * of the runner, with the distance since the last token faked through the shared GameStats. The
 * pace tests build their own stage instead and wait for the front screen before they start the
 * game, then step it frame by frame.
 */
#include <gtest/gtest.h>

#include "engine/content/assets.h"
#include "engine/content/scenes.h"
#include "engine/content/settings.h"
#include "game/run/game_stats.h"
#include "game/run/tutorial/tutorial_controller.h"
#include "game/season/campaigns/collect_fly_helper.h"
#include "game/season/pass/battle_pass_datas.h"
#include "game/season/pass/battle_pass_pool.h"
#include "game/season/words/daily_words_data.h"
#include "game/startup/load_scene.h"
#include "tests/support/allocations.h"
#include "tests/support/auto_player.h"
#include "tests/support/run_screens.h"
#include "tests/support/season.h"

namespace play {
namespace {

struct SeasonTokens : testing::Test {
  SeasonTokens() {
    SetSeason(Duration::Hours(1), Duration::Days(29));
    run.Play("introduced");
    CollectFlyHelper::Init();
  }
  /// Lays the spot again in front of the runner, as if the last token were `sinceLast` units back. Returns whether the
  /// spot has a token.
  bool Lay(float sinceLast) {
    GameStats& stats = GameStats::Instance();
    // The stored mark is in units of eight per meter, so it is set back from meters * 8. A spot
    // that lays a token moves the mark, and that change is how the caller learns of it.
    const float last = stats.LastMetersForBattlePassPickup = stats.meters * 8 - sinceLast;
    spot.object().SetPosition({0, 0, run.runner().z + 30});
    spot.Activate();
    return stats.LastMetersForBattlePassPickup != last;
  }
  void PickUpToken() {
    // 5000 is far beyond the gap, so a token must lie there; the second that follows carries the
    // runner over the 30 units to it.
    ASSERT_TRUE(Lay(5000));
    run.RunFor(1);
  }

  RunScreens run;
  // Initialized after `run`, as the copy needs the stage to exist. The scene holds the object, and
  // every Lay uses this same one.
  TrackObject& spot = *Copy(*Load<Template>("run/SeasonSpot")->root, nullptr).Get<TrackObject>();
};

TEST_F(SeasonTokens, LieFurtherApartWhileATierWaitsAndNotAtAllForABeginner) {
  const float gap = BattlePassDatas::Instance().updateMetersForBattlePassPickup[1];
  ASSERT_TRUE(Lay(5000));
  EXPECT_FALSE(Lay(gap - 10));
  // With 500 tokens collected a tier waits, and the gap grows by a factor between 1.4 and 1.6.
  GameStats::SetBattlePassCollectNum(500);
  EXPECT_FALSE(Lay(gap * 1.4f));
  EXPECT_TRUE(Lay(gap * 1.6f));
  run.player().tutorialStep.Set(TutorialStep::AfterUnlockCharacterSkin);
  EXPECT_FALSE(Lay(5000));
}

TEST_F(SeasonTokens, ADoubleTokenThatCompletesATierShowsItFullFirst) {
  GameStats::Instance().SetBPX2();
  PickUpToken();
  EXPECT_EQ(run.Read("IngameUI/collectLabel"), "2/3");
  // Two tokens of double value make 4, one more than the tier needs. The label stops at 3/3 and a
  // second later shows the 1 left over, out of the 6 of the next tier.
  PickUpToken();
  EXPECT_EQ(run.Read("IngameUI/collectLabel"), "3/3");
  run.RunFor(1);
  EXPECT_EQ(run.Read("IngameUI/collectLabel"), "1/6");
}

TEST_F(SeasonTokens, AskForNoMemory) {
  GameStats::SetBattlePassCollectNum(33);
  CollectFlyHelper::Init();
  for (int i = 0; i < 8; ++i) PickUpToken();  // until the missions of a new player are done
  // Counting starts after the eight warm-up tokens, so only the last three must do without memory.
  // In all 33 + 8 + 3 = 44 tokens are held.
  const std::size_t before = Allocations();
  for (int i = 0; i < 3; ++i) PickUpToken();
  EXPECT_EQ(Allocations(), before);
  EXPECT_EQ(GameStats::BattlePassCollectNum(), 44);
}

TEST(SeasonPace, ACarefulPlayerGetsATokenEveryFiveToTenSeconds) {
  Stage stage;
  LoadSceneNow(FirstScene());
  ASSERT_EQ(stage.Play("introduced"), "");
  while (!*LoadScene::finished || UIScreenController::Instance().GetTopScreenName() != "FrontUI") stage.Frames();
  SetSeason(Duration::Days(25), Duration::Days(5));
  Game::Instance()->StartGame();
  AutoPlayer player;
  constexpr int seconds = 180;
  // A death ends the loop early, but the bounds below stay those of the full 180 seconds: 18 to 36
  // tokens.
  for (int frame = 0; frame < seconds * 60 && !Game::Instance()->isDead; ++frame) {
    player.Play();
    stage.Frames();
  }
  EXPECT_GE(GameStats::BattlePassCollectNum(), seconds / 10);
  EXPECT_LE(GameStats::BattlePassCollectNum(), seconds / 5);
}

TEST(SeasonPace, TheTrackOfASaturdayBringsLettersAndCollectibles) {
  Stage stage;
  stage.Play("clock +3d");
  LoadSceneNow(FirstScene());
  // Level 3 is needed because the weekly collectibles don't appear below it.
  ASSERT_EQ(stage.Play("introduced; profile AmountOfLevel 3"), "");
  while (!*LoadScene::finished || UIScreenController::Instance().GetTopScreenName() != "FrontUI") stage.Frames();
  Game::Instance()->StartGame();
  AutoPlayer player;
  const auto hasBoth = [] {
    return DailyWordsData::Instance().lettersHeld() > 0 &&
           GameStats::WeeklyCollectNum1() + GameStats::WeeklyCollectNum2() > 0;
  };
  // Gives up after eight minutes at 60 frames a second, or at a death; the check after the loop
  // then tells whether both kinds were found.
  for (int frame = 0; frame < 8 * 60 * 60 && !hasBoth() && !Game::Instance()->isDead; ++frame) {
    player.Play();
    stage.Frames();
  }
  EXPECT_TRUE(hasBoth());
}

}  // namespace
}  // namespace play
