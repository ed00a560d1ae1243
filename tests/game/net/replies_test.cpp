#include <gtest/gtest.h>

#include <nlohmann/json.hpp>

#include "engine/device/files.h"
#include "game/net/cache.h"
#include "game/net/country_code_update.h"
#include "game/net/facebook_manger.h"
#include "game/net/network_request.h"
#include "game/net/score_rank_request.h"
#include "game/net/server_manager.h"
#include "game/season/campaigns/collect_upgrade_manager.h"
#include "game/season/pass/battle_pass_manager.h"
#include "game/social/honour/hornor_score.h"
#include "game/social/mail/email_manager.h"
#include "game/social/mail/recode_manager.h"
#include "tests/game/net/server_stage.h"

namespace play {
namespace {

/// Appends each answer to `received` as its status and data: `1 {"a":2}`.
ResultCallback Into(std::string& received) {
  return [&received](ReplyStatus status, const Json& data) {
    received += ToString(static_cast<int>(status)) + " " + ToJsonText(data);
  };
}
bool Has(const std::string& text, std::string_view part) { return text.find(part) != std::string::npos; }

TEST(Reply, MeansWhatItsKindSays) {
  using enum ReplyKind;
  const std::tuple<ReplyKind, const char*, const char*> cases[] = {
      {Login, R"({"status":2,"data":"u"})", R"(1 "u")"},
      {Login, R"({"status":-1,"msg":"no","data":"u"})", R"(0 "no")"},
      {RankFetch, R"({"status":0,"msg":"x"})", R"(0 "x")"},
      {RankFetch, R"({"status":1})", R"(-1 "no data")"},
      {RankFetch, R"({"status":-1,"data":3})", "1 3"},
      {RankFetch, R"({"status":4294967296,"data":3})", "0 null"},
      {ValueRead, R"({"status":0})", "0 null"},
      {DocumentRead, R"({"status":1})", R"(-1 "Is not contains data!")"},
      {Upload, R"({"status":2,"data":5})", "1 null"},
      {Upload, R"({"status":-1})", "-1 null"},
      {Group, R"({"status":2,"data":5,"msg":"x"})", "0 null"},
      {Group, R"({"status":1})", "1 null"},
      {GroupScore, R"({"status":1,"score":120})", "1 120"},
  };
  for (const auto& [kind, text, meaning] : cases) {
    std::string received;
    ReadReply("/", kind, text, Into(received));
    EXPECT_EQ(received, meaning) << text;
  }
}

TEST(Reply, WhateverIsNoEnvelopeIsAFailure) {
  const ReplyText texts[] = {{},
                             "",
                             "<html>status 502</html>",
                             R"(["status"])",
                             R"({"status":"1"})",
                             R"({"status":1.0})",
                             R"({"status":1,"data":)",
                             R"({"status":1e999})",
                             std::string(100000, '[') + "\"status\""};
  for (const ReplyText& text : texts) {
    std::string received;
    ReadReply("/", ReplyKind::Group, text, Into(received));
    EXPECT_EQ(received, R"(-1 "error message")") << text.value_or("").substr(0, 40);
  }
}

TEST(Reply, ThatCannotBeUsedIsNamedInTheLog) {
  ServerStage stage;
  stage.LogIn();
  const struct {
    const char *path, *reply;
    void (*ask)();
    const char* why;
  } cases[] = {
      {"/index/gettime", "noon", [] { ServeTimeUpdate::Instance().RequestServerTime(); },
       "it isn't a whole number of seconds"},
      {"/json/", R"({"countryCode":7})", [] { CountryCodeUpdate::Instance().RequestCountryCode(); },
       R"(it has no text "countryCode")"},
      {"/Gameuser/myid", R"({"status":1,"data":7})", [] { SecondManager::Instance().RequestGuestUserID(); },
       R"(it has no text "data")"},
      {"/Gameappdata/get", R"({"status":"1"})", [] { ServerManager::Instance().PlayerName()->GetStringValue(); },
       R"(it has no whole number "status")"},
      {"/api/Groupcompete/pullGroupCompeteData", R"({"status":1,"data":{"rank_data":[]}})",
       [] { HornorScore::Instance().GetScore(); }, R"(it has no list "reward")"},
      {"/api/battlepass/getInfo", R"({"status":1,"msg":"success","data":{"end_time":"soon"}})",
       [] { BattlePassManager::Instance().RequestBattlePassInfo(); }, R"(it has no time "end_time")"},
      {"/api/campaign/getCampaignInfo", R"({"status":1,"data":[{"cgid":38}]})",
       [] { CollectUpgradeManager::Instance().RequestCampaignInfo(); }, R"("cgid" has to be a text)"},
      {"/api/Email/getEmailInfo", R"({"status":1})", EmailManager::Request, R"(there is no "data" in the object)"},
      {"/api/Redcode/authRedCode", R"({"status":1,"data":[]})", [] { RecodeManager::SendRecode("A"); },
       R"(it has no number from 200 to 203 "status")"},
  };
  for (const auto& [path, reply, ask, why] : cases) {
    stage.Answer(path, reply);
    ask();
    stage.Frames(3);
    EXPECT_TRUE(stage.Logged(Format("The reply to {0} can't be used: {1}", path, why))) << path;
  }
}

// ---- login and country

TEST(Login, TriesAtDoublingIntervals) {
  ServerStage stage;
  SecondManager::Instance();
  std::vector<int> frames;
  for (int frame = 1; frame <= 2200; ++frame) {
    stage.Frames();
    if (stage.Sent("/myid").size() > frames.size()) frames.push_back(frame);
  }
  EXPECT_EQ(frames, (std::vector{301, 902, 2103}));
}

TEST(Login, BeforeTheTimeWaitsForIt) {
  ServerStage stage;
  stage.Answer("/Gameuser/myid", R"({"status":1,"data":"u42"})");
  stage.Answer("/index/gettime", "1700000000", 8);
  ServeTimeUpdate::Instance();
  SecondManager::Instance();
  stage.Seconds(7);
  ScoreRankRequest::UploadHornorScore(5);
  ScoreRankRequest::GetRankList_Server_AES("allrank", RankType::week, "", 100, RankOrder::Desc, {});
  EXPECT_EQ(preferences->ReadText("localuserid"), "u42");
  EXPECT_EQ(ServerManager::Instance().GetPlayerName(), "player04525");
  EXPECT_EQ(http->calls().size(), 2u);
  stage.Seconds(2);
  EXPECT_EQ(preferences->ReadText("UserID"), "u42");
  EXPECT_EQ(ServerManager::Instance().GetPlayerName(), preferences->ReadText("Network_PlayerName_u42"));
}

TEST(Country, IsAskedUntilThereIsOneAndThenUploaded) {
  ServerStage stage;
  stage.Answer("/json/", R"({"countryCode":7})");
  stage.LogIn();
  stage.Answer("/json/", R"({"countryCode":"SE"})");
  stage.Seconds(30);
  EXPECT_EQ(stage.Sent("/json/").size(), 2u);
  EXPECT_EQ(preferences->ReadText("Network_CountryCode_u42"), "SE");
}

TEST(Country, OfAnEarlierStartIsSentWhenTheLookUpFails) {
  ServerStage stage;
  preferences->Write("Network_CountryCode_u42", "DE");
  stage.Fail("/json/");
  stage.LogIn();
  ScoreRankRequest::UploadHornorScore(5);
  EXPECT_PRED2(Has, stage.Last(), R"("country":"DE")");
}

TEST(Country, FollowsThePlayerWhoMoves) {
  ServerStage stage;
  preferences->Write("Network_CountryCode_u42", "DE");
  stage.Answer("/json/", R"({"countryCode":"FR"})");
  CountryCodeUpdate::Instance();
  stage.Frames(2);
  stage.LogIn();
  EXPECT_EQ(preferences->ReadText("Network_CountryCode_u42"), "FR");
}

// ---- synchronised values

TEST(SynchronisedValue, OthersSeeTheNewNameAndLevelAtOnce) {
  ServerStage stage;
  stage.LogIn();
  ServerManager::Instance().UploadPlayerName("Ada");
  stage.player().SetAmountOfLevel(4);
  stage.Frames(3);
  EXPECT_PRED2(Has, stage.Sent("/hcommit").back(),
               R"(\"playerName\":\"Ada\",\"country\":\"NotSet\",\"playerLvl\":\"4\")");
}

TEST(SynchronisedValue, ALevelReachedOfflineGetsIntoTheDocument) {
  ServerStage stage;
  preferences->Write("Network_PlayerLevel_u42", "1");
  stage.player().SetAmountOfLevel(3);
  stage.Answer("/index/gettime", "1700000000");
  stage.Answer("/Gameuser/myid", R"({"status":1,"data":"u42"})");
  stage.Answer("/Gameappdata/", R"({"status":1,"data":{"u42":{}}})");
  ServeTimeUpdate::Instance();
  SecondManager::Instance();
  stage.Seconds(6);
  ASSERT_EQ(stage.Sent("/hcommit").size(), 1u);
  EXPECT_PRED2(Has, stage.Sent("/hcommit").back(), R"(\"playerLvl\":\"3\")");
}

TEST(SynchronisedValue, ALateReadDoesNotUndoARename) {
  ServerStage stage;
  stage.LogIn();
  ServerManager& server = ServerManager::Instance();
  stage.Answer("/Gameappdata/get", R"({"status":1,"data":{"u42":"Old"}})", 1);
  server.PlayerName()->GetStringValue();
  server.UploadPlayerName("New");
  stage.Seconds(2);
  EXPECT_EQ(server.GetPlayerName(), "New");

  server.PlayerName()->GetStringValue();
  stage.Seconds(2);
  EXPECT_EQ(preferences->ReadText("Network_PlayerName_u42"), "Old");
}

TEST(SynchronisedValue, ChangesOnlyWhenTheServerHasTakenIt) {
  struct Screen : RefTarget {
    int changes = 0;
    void Refresh() { ++changes; }
  } screen;
  ServerStage stage;
  stage.LogIn();
  ServerManager& server = ServerManager::Instance();
  server.RegisterOnPlayerNameChange(&screen, &Screen::Refresh);
  server.RegisterOnPlayerNameChange(&screen, &Screen::Refresh);
  server.UploadPlayerName("Taken");
  stage.Answer("/Gameappdata/commit", R"({"status":0})");
  server.UploadPlayerName("Refused");
  stage.Frames(3);
  EXPECT_EQ(server.GetPlayerName(), "Taken");
  EXPECT_EQ(screen.changes, 1);
}

TEST(SynchronisedValue, AServerThatRefusesAllIsNotAskedForEver) {
  ServerStage stage;
  stage.LogIn();
  stage.Answer("/Gameappdata/", R"({"status":0})");
  ServerManager::Instance().CountryCode()->Value();
  stage.Seconds(1);
  const std::size_t sent = stage.Sent("/get").size() + stage.Sent("/commit").size();
  stage.Seconds(1);
  EXPECT_EQ(stage.Sent("/get").size() + stage.Sent("/commit").size(), sent);
}

TEST(SynchronisedValue, ASignedInNameIsKeptForAStartWithoutAServer) {
  ServerStage stage;
  stage.LogIn();
  stage.Answer("/Gameuser/myid", R"({"status":1,"data":"f100"})");
  const auto signIn = [&] {
    FacebookManger::Instance().LoginFacebook();
    stage.Seconds(1);
  };
  signIn();
  EXPECT_EQ(ServerManager::Instance().GetPlayerName(), "Robin");
  ServerData nextStart("f100");
  nextStart.playerName.emplace(ValueKind::PlayerName, "f100");
  EXPECT_EQ(nextStart.playerName->Value(), "Robin");
  const std::size_t sent = stage.Sent("/commit").size();
  nextStart.playerName.emplace(ValueKind::PlayerName, "f100", "Robin");
  stage.Frames(3);
  EXPECT_EQ(stage.Sent("/commit").size(), sent) << "the server has it";
}

TEST(Reply, OneOfMoreThanAFewMegabytesIsAFailure) {
  ServerStage stage;
  stage.LogIn();
  stage.Answer("/large", std::string(5 << 20, '1'));
  stage.Answer("/long", std::string(100'000, '1'));
  std::optional<std::string> received = "nothing";
  OrvelHttpHelper::MakeRequest(Hosts::placeholderOrigin + std::string("/large"),
                               [&](const ReplyText& text) { received = text; });
  stage.Frames(3);
  EXPECT_EQ(received, std::nullopt);
  OrvelHttpHelper::MakeRequest(Hosts::placeholderOrigin + std::string("/long"), [&](const ReplyText& text) {
    received = text;
    LogInfo(*text);
  });
  stage.Frames(3);
  EXPECT_EQ(received->size(), 100'000u);
  EXPECT_LT(LogLines().back().text.size(), 5000u);
}

// ---- the day's copy of a list

TEST(RankCache, OnlyAServersReplyIsTheCopyOfTheDay) {
  ServerStage stage;
  stage.LogIn();
  const auto ask = [&] {
    std::string received;
    ScoreRankRequest::GetRankList_Server_AES("allrank", RankType::week, "202346", 100, RankOrder::Desc, Into(received));
    stage.Frames(3);
    return received;
  };
  stage.Fail("/Gameappdata/getRankList");
  EXPECT_EQ(ask(), "");

  files->Write("Rank/allRank", R"({"status":1,"data":"yesterday"})");
  EXPECT_EQ(ask(), R"(1 "yesterday")");
  EXPECT_EQ(Cache::IsCacheAllRank(), 0);

  stage.Answer("/Gameappdata/getRankList", R"({"status":1,"data":{"b":1,"a":2}})");
  EXPECT_EQ(ask(), R"(1 {"b":1,"a":2})");
  stage.Answer("/Gameappdata/getRankList", R"({"status":1,"data":"later"})");
  EXPECT_EQ(ask(), R"(1 "later")");
  EXPECT_EQ(files->ReadText("Rank/allRank"), R"({"status":1,"data":{"b":1,"a":2}})");
  EXPECT_EQ(Cache::IsCacheAllRank(), 1);
}

}  // namespace
}  // namespace play
