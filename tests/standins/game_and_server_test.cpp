// Sends the game's own requests to the server's stand-in, which was written independently of them.
#include <gtest/gtest.h>

#include <nlohmann/json.hpp>

#include "engine/content/settings.h"
#include "engine/core/object.h"
#include "game/net/hosts.h"
#include "game/net/network_request.h"
#include "game/net/score_rank_request.h"
#include "game/net/serve_time_update.h"
#include "game/net/server_manager.h"
#include "game/platform/orvel_app.h"
#include "game/reserve/delete_player_in_rank.h"
#include "game/season/pass/battle_pass_manager.h"
#include "game/startup/global_init.h"
#include "standins/server/game_server.h"
#include "standins/server/local_server.h"
#include "standins/stand_ins.h"
#include "tests/engine/content/test_content.h"
#include "tests/game/profile/player.h"
#include "tests/support/stand_in_server.h"

namespace play {
namespace {

/// Makes a request, which has to succeed, and returns the data of the answer.
Json DataOf(Stage& stage, const std::function<void(ResultCallback)>& request) {
  // The callback shares ownership of the result, so an answer that comes after this function has
  // returned still has somewhere to go. The text "no answer" stays if the callback was never
  // called.
  const auto data = std::make_shared<Json>("no answer");
  request([data](ReplyStatus status, const Json& answer) {
    EXPECT_EQ(status, ReplyStatus::Success) << answer;
    *data = answer;
  });
  stage.Frames(3);
  EXPECT_NE(*data, "no answer");
  return *data;
}

// The rows are keyed by the player's id, which is how the tests look up or miss somebody.
Json TopList(Stage& stage) {
  return DataOf(stage, [](ResultCallback answer) {
    ScoreRankRequest::GetRankList_Server_AES("allrank", RankType::week, ServeTimeUpdate::Instance().Date(), 100,
                                             RankOrder::Desc, answer);
  });
}

TEST(GameAndServer, UnderstandEachOthersLists) {
  PlayerStage stage;
  UseStandInServer(stage);
  const std::string me = LogInAsGuest(stage);
  // Accents, quotes, a space and a plus sign are what careless encoding damages; a plus, for one,
  // turns into a space when it is decoded as form data.
  ServerManager::Instance().UploadPlayerName("Zoë \"Z\" +1");
  // The upload takes no callback here, so the test gives it frames to finish before anything reads
  // the name.
  stage.Frames(6);
  DataOf(stage, [](ResultCallback answer) { ScoreRankRequest::UploadHornorScore(900000, answer); });
  DataOf(stage, [](ResultCallback answer) { ScoreRankRequest::UploadScoringChallengeScore(9000000, answer); });

  // A player who isn't in the list gives null here, and value() throws on null, so a missing row
  // fails the test too.
  const Json row = TopList(stage)[me];
  EXPECT_EQ(row.value("playerName", ""), "Zoë \"Z\" +1");
  EXPECT_EQ(row.value("country", ""), "GB");
  EXPECT_EQ(DataOf(stage, ScoreRankRequest::RequestGroupCompeteData)["rank_data"][0]["uuid"], me);
  EXPECT_EQ(DataOf(stage, ScoreRankRequest::RequestScoringChallengeData)["rank_data"][0]["uuid"], me);
  // The bounds enclose the 900000 uploaded above. The result isn't const, because [] on a const
  // Json must not be given a missing key.
  Json nextAbove = DataOf(stage, [](ResultCallback answer) {
    ScoreRankRequest::RequestRankListWithScore_AES("allrank", RankOrder::Asc, 899000, 909000, 1, answer);
  });
  EXPECT_EQ(nextAbove[me]["level"], 1);
  const Json weekOfFriends = DataOf(stage, [](ResultCallback answer) {
    ScoreRankRequest::RequestFriendRankList_Server_AES("allrank", RankType::week, "203001", PlatFormType::facebook,
                                                       "101,102", RankOrder::Desc, answer);
  });
  const Json seasonOfFriends = DataOf(stage, [](ResultCallback answer) {
    ScoreRankRequest::RequestFriendRankList_groupcompete(PlatFormType::facebook, "101,102", answer);
  });
  // Two friends were asked for, and both kinds of list have to return a row for each.
  EXPECT_EQ(weekOfFriends.size(), 2u);
  EXPECT_EQ(seasonOfFriends.size(), 2u);

  auto& removal = MakeObject("Removal").Add<DeletePlayerInRank>();
  removal.userId = me;
  removal.rankKey = "allrank";
  removal.Delete();
  EXPECT_FALSE(TopList(stage).contains(me));
}

TEST(GameAndServer, UnderstandEachOthersWebCalls) {
  PlayerStage stage;
  UseStandInServer(stage);
  LogInAsGuest(stage);
  // The season is worked out by the game's own code, so the server has to arrive at the same
  // number independently. The comma in the expected text below keeps season 3 from matching 31.
  const std::string season = ToString(BattlePassManager::SeasonNumber(GlobalInit::BattlePassSeasonName));
  // Each call is paired with a part of the raw reply that shows it was understood. A refusal can
  // do that as well, as with the mail that doesn't exist. The calls run in this order on one
  // server, so earlier ones can affect later ones.
  const std::pair<std::function<void(ReplyCallback)>, std::string> calls[] = {
      {ScoreRankRequest::RequestBattlePassDataAES, R"("season":)" + season + ","},
      {ScoreRankRequest::RequestGetCampaignInfo, R"("status":1)"},
      {[](ReplyCallback reply) { OrvelApp::Email(3, reply); }, "配達チームへようこそ！"},
      {[](ReplyCallback reply) { OrvelApp::DeleteEmail("welcome", reply); }, R"("status":1)"},
      {[](ReplyCallback reply) { OrvelApp::MultiEmail(4, reply); }, R"("status":1)"},
      {[](ReplyCallback reply) { OrvelApp::DeleteMultiEmail("welcome", reply); }, "there is no such mail"},
      {[](ReplyCallback reply) { OrvelApp::Recode("latepost", reply); }, R"("status":200)"},
      {[](ReplyCallback reply) { OrvelApp::AddResponse("jo@post.example", "Too fast", reply); }, R"("status":1)"},
      {[](ReplyCallback reply) { OrvelApp::Statistics("start", "", "", 1, reply); }, R"("status":1)"},
  };
  for (const auto& [call, part] : calls) {
    // Starts empty in each round, so a call that never replies fails the search below instead of
    // passing on the last reply.
    std::string reply;
    call([&](const ReplyText& text) { reply = text.value_or("it failed"); });
    stage.Frames(3);
    EXPECT_NE(reply.find(part), reply.npos) << part << " is not in " << reply;
  }
}

TEST(GameAndServer, KnowEachOtherAfterARestart) {
  PlayerStage stage;
  UseStandInServer(stage);
  const std::string me = LogInAsGuest(stage);
  ServerManager::Instance().UploadPlayerName("Jo");
  // The name has to reach the server before the restart, since nothing else will keep it.
  stage.Frames(3);

  stage.RestartGame();  // without its preferences, so the name has to come from the server
  UseStandInServer(stage);
  // The same id shows that the server recognised the guest and didn't create a new one.
  EXPECT_EQ(LogInAsGuest(stage), me);
  EXPECT_EQ(ServerManager::Instance().GetPlayerName(), "Jo");
}

/// The game's content, with these texts added to its settings.
class ContentWithSettings {
 public:
  explicit ContentWithSettings(const Json& texts) {
    namespace fs = std::filesystem;
    for (const std::string& file : files_) {
      // ContentFolder() already means the test's folder here, because content_ was constructed
      // before this body runs. The real folder is kept in original_.
      const fs::path link = fs::path(ContentFolder()) / file;
      fs::create_directories(link.parent_path());
      // The settings get no link, because writing them below would then go through it into the
      // real file.
      if (file != "settings.json") fs::create_symlink(original_ / file, link);
    }
    settings_["texts"].update(texts);
    content_.Write("settings.json", settings_.dump());
  }

 private:
  // Absolute, because a relative target of a symbolic link is resolved from the link's own folder.
  // This and the next two members must be read from the real content, so they have to stay above
  // content_.
  const std::filesystem::path original_ = std::filesystem::absolute(ContentFolder());
  const std::vector<std::string> files_ = AllContent();
  Json settings_ = ParseJson(ReadContentText("settings.json"));
  TestContent content_;  // the last member, because it replaces the content folder
};

TEST(GameAndServer, RepliesCanBeOldOrComeAllAtOnce) {
  PlayerStage stage;
  UseStandInServer(stage);
  std::vector<std::string> heard;
  const auto ask = [&](double seconds) {
    OrvelHttpHelper::MakeRequest(Hosts::Time() + "/index/gettime",
                                 [&](const ReplyText& text) { heard.push_back(text.value_or("nothing")); });
    stage.Seconds(seconds);
  };
  ask(0.1);
  // The clock moves on by an hour, yet the next reply repeats the earlier one. The order is used
  // up by that, so the third reply shows the new time.
  EXPECT_EQ(stage.Play("clock +1h; server next gettime old"), "");
  ask(0.1);
  ask(0.1);
  ASSERT_EQ(heard.size(), 3u);
  EXPECT_EQ(heard[1], heard[0]);
  EXPECT_NE(heard[2], heard[0]);

  EXPECT_EQ(stage.Play("server stalls 2"), "");
  // The requests go out at 0 s and 1 s of a stall of 2 s. At 1.9 s neither has a reply, and at 2.1
  // s both have.
  ask(1);
  ask(0.9);
  EXPECT_EQ(heard.size(), 3u);
  stage.Seconds(0.2);
  EXPECT_EQ(heard.size(), 5u);
}

TEST(GameAndServer, MeetWhereTheSettingsSay) {
  // The order matters: the server's address goes into the settings, and the settings must be in
  // place before the stage starts the game.
  standin::GameServer server({":memory:", "walrus", ""});
  server.SetTime(2000000000);
  const std::string& address = server.address();
  const ContentWithSettings content(
      {{"rankServer", address}, {"timeHost", address}, {"countryHost", address}, {"tokenWord", "walrus"}});
  PlayerStage stage;
  // Requests now really go to the server's address instead of being answered by a script, and each
  // is finished before the call returns.
  http->scripted = false;
  http->synchronous = true;
  ConnectStandIns(true);
  EXPECT_FALSE(LocalServerRuns());

  EXPECT_NE(LogInAsGuest(stage), "");
  // This time was set on the test's own server, so finding it in the game proves which server
  // replied.
  EXPECT_EQ(ServeTimeUpdate::Instance().ServerTime(), 2000000000);
  EXPECT_NE(TopList(stage).dump().find(address + "/pictures/"), std::string::npos);
}

}  // namespace
}  // namespace play
