/*
 * Feeds replies and server times into the scoring challenge as if a server had sent them, then
 * checks its status, ranks, prizes and scores. Receive hands over a list that names a season,
 * StatusAt a server time, and AddRun the score of a run. A season that starts at 1000 lets players
 * run until 1100 and is in its reward phase until 1200. The last tests write the time left and
 * open the popup on such a list.
 */
#include <gtest/gtest.h>

#include <nlohmann/json.hpp>

#include "engine/core/clock.h"
#include "engine/core/text.h"
#include "game/data/strings.h"
#include "game/modes/scoring/scoring_challenge_data.h"
#include "game/modes/scoring/scoring_challenge_popup.h"
#include "game/net/second_manager.h"
#include "game/net/serve_time_update.h"
#include "game/run/tutorial/tutorial_controller.h"
#include "tests/game/profile/player.h"
#include "tests/support/run_screens.h"
#include "tests/support/stand_in_server.h"

namespace play {
namespace {

using Challenge = ScoringChallengeData;
using enum Challenge::Status;

/// A reply whose season lets players run for 100 seconds. Its list has the player and two others.
Json Reply(int start, const Json& own = Json::object()) {
  // The player's own row is found by this id, so it must match the second row's uuid.
  SecondManager::localuserid.Set("me");
  // A negative score drops a row from the list, so two of the three remain.
  Json rows = Json::array({{{"uuid", "a"}, {"score", 900}}, {{"uuid", "me"}}, {{"uuid", "cheat"}, {"score", -1}}});
  rows[1].update(own);
  const Json bands = Json::array({{{"rs_ceil", 1}, {"rs_lower", 1}, {"goods", Json::array()}}, {{"rs_ceil", 2}}});
  return {
      {"rank_data", rows}, {"reward", bands}, {"left_seconds", 50}, {"start_timestamp", start}, {"activity_time", 100}};
}

// A list is taken only while GetServerData is false, and a good one sets it. Clearing it here lets
// several lists follow each other.
void Receive(const Json& reply) {
  *Challenge::GetServerData = false;
  Challenge::PullGlobalListListener(ReplyStatus::Success, reply);
}

// Level and tutorial step are the same on each call, so differing answers come from the time, the
// list and the prizes.
Challenge::Status StatusAt(int serverTime) {
  PlayerInfo::Instance().SetAmountOfLevel(6);
  PlayerInfo::Instance().tutorialStep.Set(TutorialStep::FirstTaskComplete);
  ServeTimeUpdate::Instance().GetServerTimeListener(ToString(serverTime));
  return Challenge::KnownStatus();
}

TEST(ScoringChallenge, ItsStatusFollowsThePhases) {
  PlayerStage stage;
  EXPECT_EQ(StatusAt(900), Open);
  Receive(Reply(1000));
  // No phase includes its limits: at exactly 1000, 1100 and 1200 the challenge is hidden, and one
  // second later the next phase has begun.
  for (const auto& [time, status] :
       {std::pair(1000, Hidden), {1001, Running}, {1100, Hidden}, {1101, Reward}, {1200, Hidden}, {1201, Open}})
    EXPECT_EQ(StatusAt(time), status) << time;
}

TEST(ScoringChallenge, OnlyAPlayerWithARankIsCalledToCollect) {
  PlayerStage stage;
  Receive(Reply(1000));
  // The list has no score for the player, and this local one beats the 900 of the first row. The
  // next season clears it, which puts the player second again.
  PlayerInfo::MyScoringChallengeScore.Set(1000);
  EXPECT_EQ(Challenge::getMyRank(), 1);
  EXPECT_FALSE(Challenge::RewardIsUnsettled());
  Receive(Reply(1200));
  EXPECT_EQ(Challenge::getMyRank(), 2);
  EXPECT_EQ(StatusAt(1210), Running);
  // The reply names the same season again, but now with last season's place. An unsettled reward
  // goes before the running season.
  Receive(Reply(1200, {{"last_season_rank", 1}}));
  EXPECT_EQ(StatusAt(1211), Reward);
}

TEST(ScoringChallenge, ANewSeasonsEmptyListPaysNothingAndTheNextListWhatWasWon) {
  PlayerStage stage;
  Receive(Reply(1000));
  Receive(Reply(1200, {{"last_season_rank", 1}}));
  Challenge::prizes.TakeFirst();
  Json empty = Reply(1400);
  empty["rank_data"] = Json::array();
  Receive(empty);
  EXPECT_EQ(StatusAt(1410), Running);
  EXPECT_FALSE(Challenge::RewardIsUnsettled()) << "nobody knows yet";
  Receive(Reply(1400, {{"last_season_rank", 2}}));
  EXPECT_EQ(StatusAt(1411), Reward);
  Receive(Reply(1600));
  EXPECT_EQ(Challenge::prizes.TakeFirst().place, 2) << "it waits for the player";
}

TEST(ScoringChallenge, APrizeWaitsOnlyWhileItCanBeTaken) {
  PlayerStage stage;
  const auto prizeWaits = [](int serverTime, int season, int lastRank) {
    Json reply = Reply(season, {{"last_season_rank", lastRank}});
    reply["reward"][0]["goods"] = Json::array({{{"goods_type", 1}, {"goods_num", 500}}});
    Receive(reply);
    StatusAt(serverTime);
    return Challenge::PrizeWaits();
  };
  EXPECT_FALSE(prizeWaits(1150, 1000, -1)) << "it comes with the next season";
  // The next season starts at 1200, 50 seconds after 1150, and a begun minute counts as a whole
  // one.
  EXPECT_EQ(Challenge::TimeToPrizes(), "0h1m");
  EXPECT_FALSE(prizeWaits(1210, 1200, 2)) << "only the first place wins one";
  // A place without goods is queued too and would otherwise stand before the next one.
  Challenge::prizes.TakeFirst();
  EXPECT_TRUE(prizeWaits(1410, 1400, 1));
  Challenge::prizes.TakeFirst();
  EXPECT_FALSE(Challenge::PrizeWaits()) << "it has been paid";
}

TEST(ScoringChallenge, AnOpenChallengeIsNewsUntilThePlayerHasLooked) {
  PlayerStage stage;
  EXPECT_EQ(StatusAt(900), Open);
  EXPECT_TRUE(Challenge::HasNews());
  PlayerInfo::istodayshowchallenge.Set(1);
  EXPECT_FALSE(Challenge::HasNews()) << "although the server has no season";
}

TEST(ScoringChallenge, AReplyThatNamesTheSeasonBeforePaysNothingAgain) {
  PlayerStage stage;
  Receive(Reply(1000));
  Receive(Reply(1200));
  // The season before is marked as settled. Neither the late reply for 1000 nor the repeated one
  // for 1200 may make it owed again.
  Challenge::HasReward.For(Challenge::last_season()).Set(0);
  PlayerInfo::MyScoringChallengeScore.Set(300);
  Receive(Reply(1000));
  EXPECT_FALSE(*Challenge::GetServerData) << "the right one is still to come";
  EXPECT_EQ(PlayerInfo::MyScoringChallengeScore(), 300);
  Receive(Reply(1200));
  EXPECT_FALSE(Challenge::RewardIsUnsettled());
  EXPECT_EQ(PlayerInfo::MyScoringChallengeScore(), 300);
}

TEST(ScoringChallenge, AnIncompleteReplyChangesNothingAndLeavesRoomForTheNext) {
  PlayerStage stage;
  for (const char* missing : {"rank_data", "reward", "left_seconds", "start_timestamp", "activity_time"}) {
    Json reply = Reply(1000);
    reply.erase(missing);
    Receive(reply);
    EXPECT_FALSE(*Challenge::GetServerData) << missing;
    EXPECT_EQ(Challenge::current_season(), 0) << missing;
  }
  Challenge::PullGlobalListListener(ReplyStatus::Success, Reply(1000));
  Challenge::PullGlobalListListener(ReplyStatus::Success, Reply(1200));
  EXPECT_EQ(Challenge::current_season(), 1000);
  EXPECT_EQ(Challenge::toprun->size(), 2u);
  EXPECT_EQ(Challenge::topreward->size(), 1u);
}

TEST(ScoringChallenge, ARunWaitsForTheListHoweverLateEvenThroughAKill) {
  PlayerStage stage;
  preferences->Open();
  Receive(Reply(1000));
  StatusAt(1010);
  Challenge::AddRun(50);
  EXPECT_EQ(PlayerInfo::MyScoringChallengeScore(), 50);
  *Challenge::pullDataInGameOver = true;
  // While the flag is set a run is only put by: 800 and 7 wait, and SendTotal between them doesn't
  // let them through.
  Challenge::AddRun(800);
  Challenge::SendTotal();
  Challenge::AddRun(7);
  EXPECT_EQ(PlayerInfo::MyScoringChallengeScore(), 50);
  preferences->Save();
  stage.RestartGame(true);
  // The waiting 807 points go to the season of 1200, while the 50 stay with the old one. The
  // second pass shows that a repeated list doesn't add them again.
  for (int list = 0; list < 2; ++list) {
    Receive(Reply(1200));
    EXPECT_EQ(PlayerInfo::MyScoringChallengeScore(), 807) << "of the season that the list has named";
  }
}

TEST(ScoringChallenge, RunsThatAKillKeptFromTheServerAreSentLater) {
  PlayerStage stage;
  UseStandInServer(stage);
  LogInAsGuest(stage);
  Challenge::Pull();
  stage.Seconds(0.5);
  Challenge::AddRun(500);  // the run's result never opens
  Challenge::Pull();
  stage.Seconds(0.5);
  EXPECT_EQ(stage.Play("expect server got Challengecompete/pushData score=500"), "");
}

TEST(ScoringChallenge, ARunWithoutANetworkCountsForTheSeasonThatTheNextListNames) {
  PlayerStage stage;
  Receive(Reply(1000));
  Challenge::AddRun(5000);
  Receive(Reply(1200));
  EXPECT_EQ(PlayerInfo::MyScoringChallengeScore(), 5000);
}

/// The game runs on without a network, so the server's last answer grows old.
TEST(ScoringChallenge, ARunOfASeasonThatNobodyHasNamedYetWaitsForItsList) {
  // lastAnswer is the server time last heard, and sleeps the seconds that then pass by the phone's
  // clock alone. A run at 1050 + 80 = 1130 still counts if the list names the season of 1000: 7 +
  // 50 = 57. At 1150 + 10 = 1160 it is lost, because the server's own answer was already past the
  // end at 1100.
  const struct {
    int lastAnswer, sleeps, next, total;
  } cases[] = {{1050, 10, 1000, 57},                        // the season still runs
               {1050, 80, 1000, 57},                        // it is over by the phone's clock, which may be wrong
               {1050, 160, 1200, 50},                       // the next season has begun
               {1150, 60, 1200, 50},  {1150, 10, 1200, 0},  // between the seasons no run counts
               {1250, 0, 1200, 50}};
  for (const auto& [lastAnswer, sleeps, next, total] : cases) {
    SCOPED_TRACE(Format("{0} {1}", lastAnswer, sleeps));
    PlayerStage stage;
    Receive(Reply(1000, {{"score", 7}}));
    PlayerInfo::MyScoringChallengeScore.Set(7);
    StatusAt(lastAnswer);
    clock.SetUtc(clock.utc() + Duration::Seconds(sleeps));
    Challenge::AddRun(50);
    StatusAt(lastAnswer + sleeps + 1);
    Receive(Reply(next));
    EXPECT_EQ(PlayerInfo::MyScoringChallengeScore(), total);
  }
}

TEST(ScoringChallenge, AnOldListLeavesARunToTheNextOne) {
  PlayerStage stage;
  Receive(Reply(1000));
  StatusAt(1150);
  clock.SetUtc(clock.utc() + Duration::Seconds(60));
  // By the phone's clock it is 1210 now, so the run belongs to the next season, and the late list
  // of 1000 must leave it unsent.
  Challenge::AddRun(50);
  StatusAt(1210);
  Json old = Reply(1000);
  old["left_seconds"] = 0;
  Receive(old);
  EXPECT_TRUE(Challenge::HasUnsentScore());
  Receive(Reply(1200));
  EXPECT_EQ(PlayerInfo::MyScoringChallengeScore(), 50);
}

TEST(ScoringChallenge, ARunAfterTheEndDoesntLiftThePlayerInTheList) {
  PlayerStage stage;
  Receive(Reply(1000));
  // 5000 would take the first place from the 900, but the season is over and the list's 700
  // replaces it.
  Challenge::AddRun(5000);  // without a network, the game doesn't know yet that the season is over
  Json over = Reply(1000, {{"score", 700}});
  over["left_seconds"] = 0;
  Receive(over);
  EXPECT_EQ(Challenge::getMyRank(), 2);
  EXPECT_EQ(PlayerInfo::MyScoringChallengeScore(), 700);
}

/// The popup is open. Its list has this many rows, and the second one is the player's.
struct ScoringList : RunScreens {
  explicit ScoringList(int rows) {
    Json reply = Reply(1000, {{"score", 1}});
    // Without the row that would be dropped, the list is exactly as long as asked. Row 2 gets 98
    // and row 49 gets 51, so the scores fall from there on.
    reply["rank_data"].erase(2);
    for (int row = 2; row < rows; ++row) reply["rank_data"].push_back({{"uuid", ToString(row)}, {"score", 100 - row}});
    Receive(reply);
    PlayerInfo::MyScoringChallengeScore.Set(500);
    StatusAt(1010);
    *Challenge::pullLastTime = static_cast<float>(clock.realTime);
    screens.PushPopup("ScoringChallengePopup");
    Seconds(1);
  }
};

TEST(ScoringChallenge, ItsListShowsFromTwoToFiftyRowsAndDistrustsMore) {
  for (const int rows : {2, 9, 50, 51}) {
    SCOPED_TRACE(rows);
    ScoringList list(rows);
    EXPECT_EQ(list.Sees("ScoringChallengePopup/NonetTip"), rows > 50);
    // Play gives an empty text when the script's line holds, and some other text when it doesn't.
    EXPECT_EQ(list.Play("expect label ScoringChallengePopup/row0/score 900").empty(), rows <= 50);
    EXPECT_EQ(list.Play("expect label ScoringChallengePopup/own/score 500").empty(), rows <= 50);
  }
}

TEST(ScoringChallenge, ItsListRecyclesItsRowsUnlessAllAreGenerated) {
  ScoringList list(50);
  EXPECT_FALSE(list.Sees("ScoringChallengePopup/row49"));
  ScoringChallengePopup& view = *list.screens.GetBelow<ScoringChallengePopup>();
  view.Start(view.Generate());
  list.Frames(5);
  EXPECT_TRUE(list.Sees("ScoringChallengePopup/row49"));
  EXPECT_EQ(list.Play("expect label ScoringChallengePopup/row2/score 98"), "");
}

TEST(ScoringChallenge, WritesTheTimeLeftInTwoUnits) {
  PlayerStage stage;
  Strings::SetLanguage("English");
  // 90061 seconds are 1 day, 1 hour, 1 minute and 1 second, of which the two largest units are
  // written. 59 seconds round up to a minute.
  for (const auto& [seconds, text] : {std::pair(90061, "1d1h"), {3600, "1h0m"}, {59, "0h1m"}, {0, "-"}, {-1, "--"}}) {
    Receive(Reply(-200));
    *Challenge::left_seconds = seconds;
    EXPECT_EQ(Challenge::GetRemainTime(), text);
  }
}

}  // namespace
}  // namespace play
