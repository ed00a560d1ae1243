#include <gtest/gtest.h>

#include <nlohmann/json.hpp>

#include "game/modes/scoring/scoring_challenge_data.h"
#include "game/net/second_manager.h"
#include "game/net/serve_time_update.h"
#include "game/profile/save_together.h"
#include "game/progression/missions/achievements.h"
#include "game/social/honour/honour_table.h"
#include "game/social/honour/hornor_reward_popup.h"
#include "game/social/lists/sort_best_first.h"
#include "tests/game/profile/player.h"
#include "tests/support/run_screens.h"
#include "tests/support/server_time.h"
#include "tests/support/stand_in_server.h"

namespace play {
namespace {

HornorScore& Season() { return HornorScore::Instance(); }

/// A reply with six bands, from 5,000 for Diamond down to 1,000 for Bronze. Its list has the player and two others.
Json Reply(int season, int ownScore, int ownLastScore = 0) {
  SecondManager::localuserid.Set("me");
  Json bands = Json::array();
  // The goods are a tenth of the band's lower bound, so an amount tells which band has paid: 300
  // stands for 3,000 and 500 for 5,000.
  for (const auto& [lower, ceil] :
       {std::pair(5000, 9999), {5000, 9999}, {3000, 4999}, {2000, 2999}, {1000, 1999}, {0, 999}})
    bands.push_back({{"rs_lower", lower}, {"rs_ceil", ceil}, {"goods", Json::array({{{"goods_num", lower / 10}}})}});
  const Json rows = Json::array({{{"uuid", "a"}, {"score", 9000}},
                                 {{"uuid", "me"}, {"score", ownScore}, {"last_season_score", ownLastScore}},
                                 {{"uuid", "idle"}, {"score", 0}}});
  return {{"rank_data", rows}, {"reward", bands}, {"left_seconds", 500}, {"current_season", season}};
}

// The flag is cleared first, so that a test can tell from it whether this reply was turned down.
void Receive(const Json& reply) {
  *HornorScore::GetServerData = false;
  Season().PullGlobalListListener(ReplyStatus::Success, reply);
}

TEST(HornorScore, AnIncompleteReplyLeavesRoomForTheNext) {
  PlayerStage stage;
  for (const char* missing : {"rank_data", "reward", "left_seconds", "current_season"}) {
    Json reply = Reply(7, 10);
    reply.erase(missing);
    Receive(reply);
    EXPECT_FALSE(*HornorScore::GetServerData) << missing;
  }
  // Receive isn't used here, because it would clear the flag: the reply has to be taken with the
  // flag as the last incomplete one left it.
  Season().PullGlobalListListener(ReplyStatus::Success, Reply(7, 10));
  // The reply has three rows; the one with score 0 isn't kept.
  EXPECT_EQ(Season().toprun.size(), 2u);
  EXPECT_EQ(PlayerInfo::CurHornorScore(), 10);
}

TEST(HornorScore, LastSeasonsScoreDecidesTheReward) {
  // The level is the band's place counted from 1: 3000 falls into the third band, 2999 into the
  // fourth. 5000 fits the first two bands and gets 2; 999 fits the last one but wins nothing,
  // which is -1.
  for (const auto& [score, level] : {std::pair(5000, 2), {3000, 3}, {2999, 4}, {1000, 5}, {999, -1}}) {
    PlayerStage stage;
    Receive(Reply(7, score, score));
    EXPECT_FALSE(HornorScore::IsHasHornorRankReward()) << "the first season is only noted";
    HornorScore::UpRankPersonCount.Set(4);
    Receive(Reply(8, 0, score));
    EXPECT_EQ(Season().GetMyLastSeasonHornor(), level);
    EXPECT_EQ(HornorScore::IsHasHornorRankReward(), level != -1);
    EXPECT_EQ(HornorScore::UpRankPersonCount() + PlayerInfo::CurHornorScore(), 0);
    HornorScore::SetHornorRankReward();
    Receive(Reply(8, 0, score));
    EXPECT_FALSE(HornorScore::IsHasHornorRankReward());
  }
}

TEST(HornorScore, ANewSeasonsEmptyListPaysNothingAndTheNextListWhatWasWon) {
  PlayerStage stage;
  Receive(Reply(7, 3000));
  Receive(Reply(8, 5000, 3000));
  HornorScore::SetHornorRankReward();
  // An empty list has no row of the player, so the score of season 8 isn't known yet. The change
  // of season has to stay open until a list brings the 5000, which is worth 500.
  Json empty = Reply(9, 0);
  empty["rank_data"] = Json::array();
  Receive(empty);
  EXPECT_FALSE(HornorScore::IsHasHornorRankReward());
  EXPECT_EQ(Season().toprun.size(), 2u) << "the rows stay";
  Season().SubmitScore(700);
  EXPECT_TRUE(HornorScore::HasUnsentScore()) << "or the list would stay empty";
  Receive(Reply(9, 700, 5000));
  EXPECT_EQ(HornorScore::SetHornorRankReward().goods.front().amount, 500);
}

TEST(HornorScore, APrizeWaitsHoweverManySeasonsBeginEvenThroughAKill) {
  PlayerStage stage;
  preferences->Open();
  Receive(Reply(7, 3000));
  Receive(Reply(8, 5000, 3000));
  preferences->Save();
  // The 300 for season 7 is saved before the kill, and the 500 for season 8 is won after it. Both
  // wait in that order, and season 10, which follows a score of 0, adds nothing.
  stage.RestartGame(true);
  Receive(Reply(9, 0, 5000));
  Receive(Reply(10, 0, 0));
  EXPECT_EQ(HornorScore::SetHornorRankReward().goods.front().amount, 300);
  EXPECT_EQ(HornorScore::SetHornorRankReward().goods.front().amount, 500);
  EXPECT_FALSE(HornorScore::IsHasHornorRankReward());
}

TEST(HornorScore, AReplyThatNamesTheSeasonBeforePaysNothingAgain) {
  PlayerStage stage;
  Receive(Reply(3, 4000));
  Receive(Reply(4, 0, 4000));
  HornorScore::SetHornorRankReward();
  Season().SubmitScore(700);
  // Season 3 is already over for the player, so this reply is dropped as a whole. Taking it would
  // set the score back to 4000 and make the next reply for season 4 look like a new season with a
  // prize.
  Receive(Reply(3, 4000, 4000));
  EXPECT_FALSE(*HornorScore::GetServerData) << "the right one is still to come";
  EXPECT_EQ(HornorScore::current_season(), 4);
  EXPECT_EQ(PlayerInfo::CurHornorScore(), 700);
  Receive(Reply(4, 700, 4000));
  EXPECT_FALSE(HornorScore::IsHasHornorRankReward());
}

TEST(HornorScore, AnUnconfirmedBestSurvivesAPullOfItsSeasonOnly) {
  PlayerStage stage;
  Season().SubmitScore(700);  // nobody is logged in
  Receive(Reply(7, 0));
  // The server's 0 doesn't replace the 700 that it hasn't confirmed. The reply for season 8 does
  // clear it, as the score belonged to season 7.
  EXPECT_EQ(PlayerInfo::CurHornorScore(), 700);
  EXPECT_EQ(Season().GetCurHornorScore(), 700);
  Receive(Reply(8, 0));
  EXPECT_EQ(PlayerInfo::CurHornorScore(), 0);
}

TEST(HornorScore, ARunAfterTheSeasonsEndCountsForTheNextEvenAfterAKill) {
  // 700 lies below the old season's 4000 and 5000 above it. Both must count, so the score of a run
  // after the end can't be measured against the old best.
  for (const int score : {700, 5000}) {
    PlayerStage stage;
    preferences->Open();
    Receive(Reply(7, 4000));
    Season().SubmitScore(900);
    clock.SetUtc(clock.utc() + Duration::Seconds(501));
    Season().SubmitScore(score);
    Season().SubmitScore(600);
    SaveAll();
    stage.RestartGame(true);
    Receive(Reply(8, 0, 4000));
    EXPECT_EQ(PlayerInfo::CurHornorScore(), score);
    EXPECT_EQ(Season().GetCurHornorScore(), score);
    EXPECT_EQ(stage.Play("expect preference UnsentHornorSeason 8"), "");
  }
}

/// While the phone sleeps, the game's real time stands still, and no server can be asked.
TEST(HornorScore, ARunAfterTheSeasonsEndCountsForTheNextEvenWhenThePhoneHasSlept) {
  PlayerStage stage;
  SetServerTime(clock.utc());
  Receive(Reply(7, 4000));
  clock.SetUtc(clock.utc() + Duration::Seconds(501));
  Season().SubmitScore(700);
  Receive(Reply(8, 0, 4000));
  EXPECT_EQ(PlayerInfo::CurHornorScore(), 700);
}

TEST(HornorScore, ARefusedBestIsSentAgainUntilItIsConfirmed) {
  PlayerStage stage;
  UseStandInServer(stage);
  LogInAsGuest(stage);
  stage.Seconds(1);
  stage.Play("server next pushGroupCompeteData refused");
  Season().SubmitScore(700);
  HornorScore::SendBest();
  const auto pull = [&] {
    *HornorScore::GetServerData = false;
    Season().GetScore();
    stage.Seconds(1);
  };
  pull();
  EXPECT_EQ(stage.Play("expect not preference UnsentHornorScore 700"), "");
  // A wrong local value shows where the next one comes from: the 700 can now come only from the
  // server, which must have received it after the refusal.
  PlayerInfo::CurHornorScore.Set(1);
  pull();
  EXPECT_EQ(PlayerInfo::CurHornorScore(), 700);
}

TEST(HornorScore, ALateBestIsntEnteredIntoTheNextSeason) {
  PlayerStage stage;
  UseStandInServer(stage);
  LogInAsGuest(stage);
  Season().GetScore();
  stage.Seconds(1);
  Season().SubmitScore(700);  // the run's result never opens
  clock.SetUtc(clock.utc() + Duration::Days(7));
  // The game learns from the server's time that a week has passed, and SendBest then has to hold
  // back the score of the old season.
  ServeTimeUpdate::Instance().RequestServerTime();
  stage.Seconds(1);
  HornorScore::SendBest();
  stage.Seconds(1);
  EXPECT_EQ(stage.Play("expect not server got pushGroupCompeteData"), "");
  EXPECT_EQ(PlayerInfo::CurHornorScore(), 0);
}

TEST(HonourList, RowsStandUnderTheTitlesOfTheirBands) {
  const auto arranged = [](std::vector<int> scores, std::vector<int> ceilings) {
    std::vector<HornorRankInfo> rows;
    for (const int score : scores) rows.push_back({.score = score});
    std::vector<HornorScore::RankReward> bands;
    for (const int max : ceilings) bands.push_back({.max = max});
    std::string text;
    // LinesUnderBands also writes the level into the rows, which were made with a score alone. In
    // the text, T2 is the title of the band at index 2, and a plain number is a row's level.
    for (const auto [kind, index] : LinesUnderBands(rows, bands))
      text += kind == RankTable::Title ? "T" + ToString(index) + " "
                                       : rows[static_cast<std::size_t>(index)].hornorlevel + " ";
    return text;
  };
  EXPECT_EQ(arranged({9000, 4000, 100}, {0, 9999, 5000, 3000, 2000, 1000}), "T0 1 T1 T2 3 T3 T4 T5 6 ");
  // Here 6000 and 4000 share the title T1 and level 2, and T3 stands without rows. Further down, a
  // single band shows its title alone, and without bands there are no lines.
  EXPECT_EQ(arranged({12000, 6000, 4000, 1500}, {10000, 5000, 2000, 0}), "T0 1 T1 2 2 T2 3 T3 ");
  EXPECT_EQ(arranged({0}, {9, 5, 2}), "T0 T1 T2 1 ");
  EXPECT_EQ(arranged({5, 4}, {9}), "T0 ");
  EXPECT_EQ(arranged({5, 4}, {}), "");
}

TEST(HonourList, EqualScoresChangePlacesAtEachSort) {
  std::vector<std::pair<int, char>> rows{{5, 'a'}, {5, 'b'}};
  // A stable sort would keep 'a' in front, so it can't replace this one.
  SortBestFirst(rows, &std::pair<int, char>::first);
  EXPECT_EQ(rows.front().second, 'b');
}

TEST(HonourList, ShowsAnyNumberOfRowsAndBandsAndTrustsNoRow) {
  RunScreens run;
  for (const int bands : {2, 9}) {
    Json reply = Reply(7, 1);
    reply["reward"] = Json::array();
    for (int i = 0; i < bands; ++i)
      reply["reward"].push_back({{"rs_ceil", 90000 - i * 10000}, {"goods", Json::array()}});
    // With these 198 rows, 200 have a score above 0, and the player's 1 is the lowest, hence place
    // 200. The best has 98,600, more than the highest ceiling of 90,000.
    for (int i = 0; i < 198; ++i)
      reply["rank_data"].push_back(
          {{"uuid", ToString(i)},
           {"score", 100 + i * 500},
           {"uinfo", {{"playerName", "[FF0000]Red[-]"}, {"headiconID", "99"}, {"country", "NotSet"}}}});
    Receive(reply);
    EXPECT_EQ(run.Play(R"(open popup HornorRankPopup; wait 1.5
                          expect label hornorView/own/Index 200
                          expect label hornorView/row197/playerName "[FF0000]Red[-]"
                          expect active hornorView/row198/head/avatar
                          close HornorRankPopup; wait 0.5)"),
              "");
  }
}

TEST(HornorRewardPopup, AGoldSeasonIsPaidAndCountedOnce) {
  RunScreens run;
  const std::vector<Task>& tiers = Achievements::achievementArray();
  const auto gold =
      static_cast<std::size_t>(std::ranges::find(tiers, TaskType::GoldenRankCount, &Task::type) - tiers.begin());
  const int coins = run.player().amountOfCoins();
  Receive(Reply(7, 3000));
  Receive(Reply(8, 0, 3000));
  // At the second opening the tap has to fail, as the prize is gone; Play returns an empty text
  // only on success.
  for (int opening = 0; opening < 2; ++opening) {
    *HornorRewardPopup::TodayOpen = false;
    EXPECT_EQ(run.Play("open popup HornorRewardPopup; wait 0.5"), "");
    EXPECT_EQ(run.Play("tap HornorRewardPopup/getBtn; wait 0.5").empty(), opening == 0);
    run.screens.CloseAllPopups();
    run.Seconds(0.5);
  }
  EXPECT_EQ(run.player().amountOfCoins(), coins + 300);
  EXPECT_EQ(run.player().achievementProgress().at(gold), 1);
}

TEST(HornorRewardPopup, PaysAllThatARankInTheChallengeWins) {
  struct Case {
    int rank, coins, keys, boards;
  };
  RunScreens run;
  // A smaller number is the better rank, so rs_ceil is below rs_lower here, the other way round
  // than in Reply.
  const auto band = [](int best, int worst, std::vector<std::pair<int, int>> goods) {
    Json list = Json::array();
    for (const auto& [type, amount] : goods) list.push_back({{"goods_type", type}, {"goods_num", amount}});
    return Json{{"rs_ceil", best}, {"rs_lower", worst}, {"goods", list}};
  };
  // The bands aren't sorted, so a rank's band has to be found by its bounds: rank 7 lies in the
  // first, from 4 to 10, and wins 40 coins.
  const Json bands = Json::array(
      {band(4, 10, {{1, 40}}), band(1, 1, {{1, 100}, {2, 5}, {3, 1}, {5, 1}, {4, 2}, {9, 1}}), band(11, 50, {})});
  SecondManager::localuserid.Set("me");
  int season = 76;
  ScoringChallengeData::current_season.Set(season);
  for (const Case& each : {Case{1, 100, 5, 3}, Case{7, 40, 0, 0}, Case{11, 0, 0, 0}, Case{0, 0, 0, 0}}) {
    SCOPED_TRACE(each.rank);
    PlayerInfo& player = run.player();
    const int coins = player.amountOfCoins(), keys = player.amountOfKeys();
    const int boards = player.GetUpgradeAmount(PropType::helmet);
    *ScoringChallengeData::GetServerData = false;
    ScoringChallengeData::PullGlobalListListener(
        ReplyStatus::Success,
        {{"rank_data", Json::array({{{"uuid", "me"}, {"last_season_score", 900}, {"last_season_rank", each.rank}}})},
         {"reward", bands},
         {"left_seconds", 50},
         {"start_timestamp", ++season},
         {"activity_time", 100}});
    run.screens.PushPopup("HornorRewardPopup", HornorRewardPopup::ShowWhat::ScoringChallenge);
    run.Seconds(0.5);
    // Rank 11 wins no goods, but its button still has to work. With rank 0 nothing is tapped, and
    // the popup must count as closed all the same.
    if (each.rank > 0) EXPECT_EQ(run.Play("tap HornorRewardPopup/getBtn; wait 0.5"), "");
    run.screens.CloseAllPopups();
    run.Seconds(0.5);
    EXPECT_EQ(player.amountOfCoins() - coins, each.coins);
    EXPECT_EQ(player.amountOfKeys() - keys, each.keys);
    EXPECT_EQ(player.GetUpgradeAmount(PropType::helmet) - boards, each.boards);
    EXPECT_EQ(ScoringChallengeData::HasReward.For(season - 1)(), 0);
    EXPECT_TRUE(ScoringChallengeData::prizes.IsEmpty());
    EXPECT_TRUE(*HornorRewardPopup::closePop);
  }
}

}  // namespace
}  // namespace play
