/*
 * Checks the score lists and what a run makes of them: the weekly table, the rivals to pass, and
 * the portraits and heads of other players. The rivals follow one path: a list is stored, an Init
 * or NewGame picks the first rival, and a higher runContext->score makes the next call move on and
 * record who was beaten. Lists and cells are copied from the game's own templates and need some
 * frames before their rows can be looked at. The score, the lists and the player are shared state,
 * which the stage at the top of a test sets up.
 */
#include <gtest/gtest.h>

#include <nlohmann/json.hpp>
#include <set>

#include "engine/content/folder.h"
#include "engine/content/records.h"
#include "engine/core/fields.h"
#include "engine/widgets/panel.h"
#include "engine/widgets/sprite.h"
#include "game/net/cache.h"
#include "game/net/second_manager.h"
#include "game/run/game_stats.h"
#include "game/social/heads/friends_head_slider_up_controller.h"
#include "game/social/honour/hornor_score.h"
#include "game/social/lists/portrait.h"
#include "game/social/ranks/rank_reward_cell.h"
#include "game/social/ranks/top_run_cell.h"
#include "game/social/ranks/weekly_list.h"
#include "game/social/rivals/highest_score_helper.h"
#include "game/social/rivals/highest_score_system.h"
#include "game/ui/widgets/lists/scroll_view_recyclel.h"
#include "standins/server/tables.h"
#include "tests/game/profile/player.h"
#include "tests/support/allocations.h"
#include "tests/support/run_screens.h"

namespace play {
namespace {

TEST(WeeklyList, ShowsTheRewardsThatMondaysMailBrings) {
  const Json layout = ParseJson(ReadContentText("Prefabs/screens/RankScreen.json"));
  std::vector<WeeklyBand> bands;
  ReadJson(layout["children"]["frame/sheet/highScore"]["GlobalScrollView"]["rankRewards"], bands);
  // With no bands the loop below would skip each mail band and pass without checking anything.
  ASSERT_FALSE(bands.empty());
  for (const standin::Band& mailBand : standin::Tables::Read().placeBands) {
    const auto containsBest = [&](const WeeklyBand& band) {
      // A mail band's ceil is its best place, the smaller number, so it has to match min, and
      // lower has to match max.
      return band.min <= mailBand.ceil && mailBand.ceil <= band.max;
    };
    const auto band = std::ranges::find_if(bands, containsBest);
    if (band == bands.end()) continue;  // the list ends before this rank
    EXPECT_EQ(std::pair(band->min, band->max), std::pair(mailBand.ceil, mailBand.lower));
    // A kind that the mail leaves out counts as 0, which is also what the layout holds for a band
    // without keys.
    const auto amount = [&](const char* kind) { return mailBand.goods.contains(kind) ? mailBand.goods.at(kind) : 0; };
    EXPECT_EQ(band->coinReward, amount("coins")) << band->min;
    EXPECT_EQ(band->keyReward, amount("keys")) << band->min;
    // One kind of goods is coins, the second can only be keys. A third would arrive by mail
    // without being announced in the list.
    EXPECT_EQ(mailBand.goods.size(), band->keyReward > 0 ? 2u : 1u) << "the list has no room for more";
  }
}

TEST(Rivals, PassesRivalsBelowAndSkipsThoseTooClose) {
  PlayerStage stage;
  HighestScoreSystem& rivals = HighestScoreSystem::Instance();
  for (const int score : {1100, 1020, 990}) HornorScore::Instance().toprun.push_back({.score = score});
  // The run begins with a made-up rival at 250, far below the list.
  EXPECT_EQ(rivals.InitNewTopRun()->highestScore, 250);
  runContext->score = 1000;
  // At 1000 points the rival at 1020 is only 20 ahead and is skipped, so 1100 comes next. The last
  // one beaten is 990, not the skipped one.
  EXPECT_EQ(rivals.NextnewTopRun()->highestScore, 1100);
  EXPECT_EQ(rivals.lastBeatenTopRun->highestScore, 990);
  // The final score of 1050 lies above 1020, so the rival who was skipped still counts as beaten.
  rivals.End(1050);
  EXPECT_EQ(rivals.lastBeatenTopRun->highestScore, 1020);
  // No rival can be above the largest int, so the result is null and first place counts as beaten.
  runContext->score = 2'147'483'647;
  EXPECT_EQ(rivals.NextnewTopRun(), nullptr);
  EXPECT_EQ(rivals.lastBeatenTopRun->rank, 1);
}

TEST(Rivals, EachRunMeetsTheRivalsOfTheListThatIsKnownWhenItBegins) {
  RunScreens run;
  run.Play("introduced");
  std::vector<HornorRankInfo>& season = HornorScore::Instance().toprun;
  for (const char* name : {"Ada", "Bo", "Cy"}) {
    // Three equal rows make the name on the label independent of which row is picked.
    season.assign(3, {.playerName = name, .score = 200});
    run.game().OnIntroRun();
    // This list arrives between the intro and the start. Its 100 points would make "Late" the
    // nearer rival if the list were read again at the start.
    season.assign(3, {.playerName = "Late", .score = 100});
    run.game().OnGameStarted();
    EXPECT_EQ(run.Play(Format("expect label rival/scoreType {0}", name)), "");
  }
  // An empty list must not leave the run without rivals.
  season.clear();
  run.game().OnIntroRun();
  run.game().OnGameStarted();
  EXPECT_EQ(run.Play("expect label rival/scoreType \"Sleepy Sid\""), "") << "a made-up one";
}

TEST(Rivals, WalksUpTheWeeksListFromThePlayersPlace) {
  PlayerStage stage;
  // The id has to be known first, because the player's own row is found by it.
  SecondManager::localuserid.Set("me");
  HighestScoreSystem& rivals = HighestScoreSystem::Instance();
  const Json week{{"a", 9000}, {"b", 5000}, {"c", 2000}, {SecondManager::Instance().userId(), 1000}, {"d", 500}};
  rivals.PullListListener(ReplyStatus::Success, week);
  // A refused reply must leave the stored week alone, or the walk below would find only "z".
  rivals.PullListListener(ReplyStatus::Refused, Json{{"z", 1}});
  EXPECT_EQ(rivals.Init()->highestScore, 250) << "the made-up rivals come first";
  EXPECT_GT(rivals.Next()->highestScore, 250);

  // Init changes over to the real list once this is true, so the rest would be meaningless without
  // it.
  ASSERT_TRUE(PlayerInfo::Instance().transcendByLeadborad());
  // The player stands at 1000, and the nearest row above is c with 2000.
  EXPECT_EQ(rivals.Init()->userId, "c");
  // 6000 passes both c and b in one step. The rival after them is a, and b, in place 2, is the
  // last one beaten.
  runContext->score = 6000;
  EXPECT_EQ(rivals.Next()->userId, "a");
  EXPECT_EQ(rivals.lastBeatenTopRun->rank, 2);
  // Next moves on with each call: a has been handed out already, and nobody is above.
  EXPECT_EQ(rivals.Next(), nullptr);
}

TEST(Rivals, ABoostFromTheIntroSurvivesTheStart) {
  RunScreens run;
  GameStats::Instance().SetScoreBooster5Activated(true);
  GameStats::Instance().SetScoreBoosterActivated(3);
  runContext->score = 40;
  // NewGame clears the score of the run before, here 40, but must keep the boosts, which were
  // switched on before it.
  HighestScoreHelper::Instance()->NewGame();
  EXPECT_EQ(GameStats::Instance().score(), 0);
  EXPECT_TRUE(GameStats::Instance().scoreBooster5Activated());
  EXPECT_EQ(GameStats::Instance().scoreBoosterActivated(), 3);
}

TEST(Rivals, PassingRivalsAsksForNoMemoryAndEndsWithTheLast) {
  RunScreens run;
  run.Play("introduced");
  // Plays through the rivals and returns how many allocations that took. NewGame stays outside the
  // count, and the two seconds after each score give the panel time to change.
  const auto passAll = [&] {
    HighestScoreHelper::Instance()->NewGame();
    const std::size_t before = Allocations();
    for (const int score : {300, 700, 5000, 130'000, 400'000}) {
      runContext->score = score;
      run.RunFor(2);
    }
    return Allocations() - before;
  };
  // The first round may still allocate what is kept for later, so only the second has to manage
  // without.
  passAll();
  EXPECT_EQ(passAll(), 0u);
  EXPECT_FALSE(run.Sees("IngameUI/rival/panel"));
  EXPECT_EQ(HighestScoreSystem::Instance().lastBeatenTopRun->rank, 1);
}

// The helper makes one row per letter with 1300, 1200, 1100 points and so on, and writes the
// result as letters with ranks. "ask" means that InsertOwnRow found no rank.
TEST(WeeklyList, RanksThePlayerByTheirBest) {
  const auto placed = [](std::string_view users, int best, int maxRows) {
    std::vector<TopRun> rows;
    for (const char user : users) {
      const int rank = static_cast<int>(rows.size()) + 1;
      rows.push_back({.highestScore = 1400 - 100 * rank, .rank = rank, .userId = std::string(1, user)});
    }
    const std::optional<int> rank = InsertOwnRow(rows, "M", best, maxRows);
    std::string text;
    for (const TopRun& row : rows) text += row.userId + ToString(row.rank);
    return text + " " + (rank ? ToString(*rank) : "ask");
  };
  // Even with 0 points the player gets a row while there is room.
  EXPECT_EQ(placed("abc", 0, 100), "a1b2c3M4 4");
  // The player's old row in place 5 goes away. With 1200 points they tie with b and stand behind,
  // in place 3.
  EXPECT_EQ(placed("abcdM", 1200, 100), "a1b2M3c4d5 3");
  // 400 is less than c's 1100 and the three rows are taken, so the rows stay as they are and the
  // rank is unknown.
  EXPECT_EQ(placed("abc", 400, 3), "a1b2c3 ask");
  // 1250 lies between a and b. The player takes place 2, b moves to 3, and c falls off the end.
  EXPECT_EQ(placed("abc", 1250, 3), "a1M2b3 2");
}

TEST(WeeklyList, ShowsTheFirstHundredOfMoreAndTrustsNoRow) {
  RunScreens run;
  Json users = Json::object();
  // Falling scores fix the order. The name carries colour tags, which must appear as plain text,
  // and the country is a number where text belongs.
  for (int i = 0; i < 200; ++i)
    users[ToString(i)] = {{"score", 999'999'999 - i}, {"playerName", "[FF0000]Red[-]"}, {"country", i}};
  // A row that isn't even an object must not stop the others.
  users["0"] = false;
  // The list takes its rows from the cache, so the reply has to be there before Show.
  Cache::WriteAllRank(ToJsonText(Json{{"status", 1}, {"data", users}}));
  Object& screen = Copy(*Load<Template>("Prefabs/screens/RankScreen")->root, &run.screens.object());
  screen.SetActive(true);
  WeeklyList& list = *screen.FindBelow("highScore")->Get<WeeklyList>();
  list.Show();
  run.Seconds(0.2);
  EXPECT_EQ(run.Play("expect label highScore/row0/playerNamelbl player"), "");
  // Each move is clamped, so moving too often just stays at the end of the list.
  for (int i = 0; i < 100; ++i) list.table->view->MoveRelative(list.table->view->ClampMove({0, 200}));
  EXPECT_EQ(run.Play(R"(expect label highScore/row99/rankLbl 100
                        expect label highScore/row99/playerNamelbl "[FF0000]Red[-]"
                        expect not active highScore/row100)"),
            "");
}

TEST(RankTable, ShowsEachOfAFewRowsInATallView) {
  RunScreens run;
  Object& screen = Copy(*Load<Template>("Prefabs/screens/RankScreen")->root, &run.screens.object());
  screen.SetActive(true);
  RankTable& table = *screen.FindBelow("highScore")->Get<WeeklyList>()->table;
  for (const int count : {1, 2, 3}) {
    // The table is filled directly, without the weekly list's own Show, to control the number of
    // lines.
    std::vector<RankTable::Line> lines;
    for (int index = 0; index < count; ++index) lines.push_back({RankTable::Row, index});
    table.Show(lines, [](RankCell&, RankTable::Line) {});
    run.Frames(2);
    // Looks one index past the largest count, to notice a spare row that stays visible.
    for (int index = 0; index < 4; ++index)
      EXPECT_EQ(run.Sees(Format("highScore/row{0}", index)), index < count) << index << " of " << count;
  }
}

TEST(RankTable, ScrollsToTheOwnRowEvenIfItIsFilledAgainOnTheWay) {
  RunScreens run;
  Object& popup = Copy(*Load<Template>("Prefabs/popups/HornorRankPopup")->root, &run.screens.object());
  popup.SetActive(true);
  RankTable& table = *popup.FindBelow("hornorView")->GetBelow<RankTable>();
  std::vector<RankTable::Line> lines;
  for (int index = 0; index < 30; ++index) lines.push_back({index == 20 ? RankTable::Own : RankTable::Row, index});
  const auto fill = [](RankCell&, RankTable::Line) {};
  // Returns where the view rests after 120 frames. Filling the table again in each frame must
  // neither stop the scrolling nor send it elsewhere.
  const auto restingPlace = [&](bool isFilledAgain) {
    table.Show(lines, fill);
    table.ScrollToOwnRow(3);
    for (int frame = 0; frame < 120; ++frame) {
      if (isFilledAgain) table.Refresh(lines, fill);
      run.Frames(1);
    }
    return table.view->object().localPosition().y;
  };
  run.Frames(1);
  // The undisturbed ride gives the place to compare with.
  const float place = restingPlace(false);
  EXPECT_NEAR(restingPlace(true), place, 0.1f);
}

TEST(RankCellScrollView, FillsItsCellsFromTheRows) {
  RunScreens run;
  Object& object = MakeObject("cups", &run.screens.object());
  object.Add<Panel>();
  RankCellScrollView& view = object.Add<RankCellScrollView>([](RankCellScrollView& made) { made.elseCount = 3; });
  std::vector<TopRunTipCell*> cells;
  // Init is called once and tells how many cells to make. Calling it in the loop's condition would
  // set the view up again for each cell.
  for (int i = 0, count = view.Init(3); i < count; ++i) {
    cells.push_back(Copy(*Load<Template>("ranks/CupTitle")->root, &object).Get<TopRunTipCell>());
    view.InitCell(*cells.back(), i);
  }
  // The rank selects the cup: -3 gives copper, -2 silver, and 7 gold.
  view.orders = {{.rank = -3}, {.rank = -2}, {.rank = 7}};
  view.ResetCell();
  EXPECT_EQ(cells.at(0)->cupIcons.back()->sprite, "AX_cup_Copper");
  EXPECT_EQ(cells.at(1)->cupIcons.back()->sprite, "AX_cup_Silver");
  EXPECT_EQ(cells.at(2)->cupIcons.back()->sprite, "AX_cup_Gold");
}

TEST(ListPull, ClosesOnlyItsOwnPopupAndAlwaysEnds) {
  RunScreens run;
  ListPull pull;
  std::optional<PullListResult> ended;
  // The condition never becomes true, so only the time limit can end the pull.
  pull.Begin(1, [] { return false; }, [&](PullListResult result) { ended = result; });
  // The loading popup is tapped away and another takes its place before the limit of 1 is reached.
  // The pull must then end without closing the newcomer.
  EXPECT_EQ(run.Play("wait 0.4; tap RankLoadingPopup/bgBtn; open popup NewLevelVersionTip; wait 1"), "");
  EXPECT_EQ(ended, PullListResult::TimeOut);
  EXPECT_EQ(run.screens.GetCurrentPopupName(), "NewLevelVersionTip");
}

TEST(Portrait, UnknownAvatarsAndCountriesGetADefault) {
  PlayerStage stage;
  Portrait& portrait = *Copy(*Load<Template>("ranks/Portrait")->root).Get<Portrait>();
  // 0 and 25 lie just outside the known numbers, and the others are negative, not a number or
  // empty.
  for (const char* id : {"0", "25", "-3", "x", ""}) {
    // Another avatar comes first, so that one left over from before can't pass for the default.
    portrait.Show("24");
    portrait.Show(id);
    EXPECT_EQ(portrait.avatar->sprite, "tx_icon01") << id;
  }
  for (const std::string code : {"GB", "US", "DE", "FR", "ES", "BR", "PT", "JP", "CN", "TW", "RU", "TR", "ID"})
    EXPECT_EQ(FlagSprite(code), code + "@2x");
  EXPECT_EQ(FlagSprite("NotSet"), "flag_none");
}

TEST(HeadColumn, HeadsClimbAtEverySecondShow) {
  PlayerStage stage;
  const auto make = [] { return Copy(*Load<Template>("ranks/HeadColumn")->root).Get<FriendsHeadSliderUpController>(); };
  auto& heights = stage.player().crazyFriendItems;
  // The caller keeps both the counter and the heights, so a new column can go on where the old one
  // stopped.
  int shows = 0;
  make()->Show(shows, heights);
  const auto first = heights();
  ASSERT_EQ(first.size(), 10u);
  // The first show puts the heads into the lower half, which leaves them room to climb up to 260.
  for (const auto& [key, height] : first) EXPECT_TRUE(height >= -260 && height <= 0) << height;

  FriendsHeadSliderUpController* afterRestart = make();
  // The second show keeps the stored heights although the column is new. The third moves heads up,
  // and none may sink.
  afterRestart->Show(shows, heights);
  EXPECT_TRUE(heights() == first);
  EXPECT_EQ(afterRestart->GetAllBelow<FriendHeadItem>().size(), 10u);
  afterRestart->Show(shows, heights);
  EXPECT_FALSE(heights() == first);
  for (const auto& [key, height] : heights()) EXPECT_TRUE(height >= first.at(key) && height <= 260) << height;

  // Goes on long after the heads have had time to reach the top, where they would crowd together.
  for (int visit = 0; visit < 40; ++visit) {
    afterRestart->Show(shows, heights);
    std::set<float> heads;
    for (const FriendHeadItem* head : afterRestart->GetAllBelow<FriendHeadItem>()) {
      const float y = head->object().localPosition().y;
      const auto above = heads.upper_bound(y);
      EXPECT_TRUE(above == heads.end() || *above - y > 42) << "two heads overlap";
      heads.insert(y);
    }
    // A set drops equal heights, so ten entries mean that no two heads share one.
    EXPECT_EQ(heads.size(), 10u);
    EXPECT_TRUE(*heads.begin() >= -260 && *heads.rbegin() <= 260);
  }
}

}  // namespace
}  // namespace play
