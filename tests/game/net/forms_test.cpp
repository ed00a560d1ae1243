// These tests compare what a server receives with texts that were written by hand.

#include <gtest/gtest.h>

#include "engine/core/clock.h"
#include "engine/device/system_info.h"
#include "game/net/facebook_manger.h"
#include "game/net/key_value_request.h"
#include "game/net/network_request.h"
#include "game/net/score_rank_request.h"
#include "game/net/server_manager.h"
#include "game/platform/orvel_app.h"
#include "game/profile/new_day.h"
#include "game/reserve/delete_player_in_rank.h"
#include "tests/game/net/server_stage.h"

namespace play {
namespace {

// The token below is made from this id, the user u42 and the time 1700000000, so it has to be
// computed again if one of them changes.
const std::string device = "0123456789abcdef0123456789abcdef";
// The output of: printf u42pigeonconfig10123456789abcdef0123456789abcdef1700000000 | md5sum
const std::string token = "87029bb04dc45750134fd04e7495c475";

/// What the game sends in encoded form for the user u42, with these members after the token.
std::string Encoded(const std::string& members) {
  // The text starts with a space because Last gives the path, a space and the body. The order
  // within ciphertext counts too: the identity comes first, then the request's own members, and
  // v_api last.
  return R"( app_id=config1&debug=1&version=config8&user_id=u42&ciphertext={"user_id":"u42","uuid":")" + device +
         R"(","stamp":"1700000000","token":")" + token + "\"," + members + R"(,"v_api":"2"})";
}

// The device id is sent in lower case and kept from its first use, so the second form still has
// ab12 after the id has changed. Both forms lack user_id and token, because logging in is what
// brings the user id.
TEST(Forms, OfTheLogin) {
  ServerStage stage;
  systemInfo->deviceId = "AB12";
  SecondManager::Instance().RequestGuestUserID();
  EXPECT_EQ(stage.Last(), R"(/Gameuser/myid app_id=config1&debug=1&version=config8&ciphertext=)"
                          R"({"uuid":"ab12","version":"config8","v_api":"2"})");
  systemInfo->deviceId = "another";
  FacebookManger::Instance().LoginFacebook();
  EXPECT_EQ(stage.Last(), R"(/Gameuser/myid app_id=config1&debug=1&version=config8&ciphertext=)"
                          R"({"uuid":"ab12","plat":"facebook","plat_id":"100","version":"config8","v_api":"2"})");
  EXPECT_EQ(FacebookManger::Instance().FriendsIds(), "100,101,103");
}

TEST(Friends, AreReadAgainOnANewDay) {
  PlayerStage stage;
  stage.sdk.open = true;
  stage.sdk.answers["isLogin"] = true;
  FacebookManger& facebook = FacebookManger::Instance();
  const auto friendsWhenTheSdkNames = [&](const char* list) {
    stage.sdk.answers["friends"] = std::string(list);
    facebook.GetFriends();
    return facebook.FriendsIds();
  };
  EXPECT_EQ(friendsWhenTheSdkNames(R"([{"id":"1"}])"), "1");
  EXPECT_EQ(friendsWhenTheSdkNames(R"([{"id":"1"},{"id":"2"}])"), "1");
  clock.SetUtc(clock.utc() + Duration::Days(1));
  // The check makes the new day known. The empty answer that follows must not count as that day's
  // reading, or the last line would still give the old list.
  NewDay::Check();
  EXPECT_EQ(friendsWhenTheSdkNames(""), "1") << "the known ones stay while there is no answer";
  EXPECT_EQ(friendsWhenTheSdkNames(R"([{"id":"1"},{"id":"2"}])"), "1,2");
}

TEST(Forms, OfALoggedInUser) {
  ServerStage stage;
  // Both values are stored before the login and turn up in the forms below: the name under the key
  // of u42, the picture as headiconID.
  preferences->Write("Network_PlayerName_u42", "Ada");
  preferences->Write("HeadSpriteID", 7);
  stage.LogIn();
  using Ranks = ScoreRankRequest;
  using enum RankOrder;
  // As a constant it can be used in the lambdas below without a capture. With a capture they would
  // no longer turn into plain function pointers.
  constexpr RankType week = RankType::week;
  // Each case sends one request and gives the path and the body expected for it. In the rank forms
  // allrank becomes 1 and viprank 2, Desc becomes 1 and Asc 2. A count of 5000 is cut to 1000, -5
  // is raised to 1, and 100 isn't sent at all. An end_score equal to the start_score is left out
  // too.
  const std::pair<void (*)(), std::string> cases[] = {
      {[] { StringKeyValueRequest::UploadStringData("u42", "playerName", "A\"b", {}); },
       "/Gameappdata/commit" + Encoded(R"("rk":"playerName","rv":"A\"b","version":"config8","expire":"25290000")")},
      {[] { StringKeyValueRequest::GetStringData("u42", "countryCode", {}); },
       "/Gameappdata/get" + Encoded(R"("rk":"countryCode","version":"config8")")},
      {[] { KeyJsonValueRequest::GetAllJsonData("u42", "OurRun", {}); },
       "/Gameappdata/hgetall" + Encoded(R"("rk":"OurRun","version":"config8")")},
      {[] { ServerManager::Instance().UpdateMedals(); },
       "/Gameappdata/hcommit" +
           Encoded(R"("rk":"OurRun","json":"{\"playerName\":\"Ada\",\"country\":\"NotSet\",\"playerLvl\":\"1\",)"
                   R"(\"subscription\":\"no\",\"picturlurl\":\"\",\"facebookID\":\"\"}",)"
                   R"("version":"config8","expire":"25290000")")},
      {[] { Ranks::GetRankList_Server_AES("allrank", week, "202346", 100, Desc, {}); },
       "/Gameappdata/getRankList" +
           Encoded(R"("rank_tag":"1","rank_type":"week","date":"202346","order":"1","version":"config8")")},
      {[] { Ranks::GetRankList_Server_AES("viprank", week, "202346", 5000, Desc, {}); },
       "/Gameappdata/getRankList" +
           Encoded(
               R"("rank_tag":"2","rank_type":"week","date":"202346","order":"1","num":"1000","version":"config8")")},
      {[] {
         Ranks::RequestFriendRankList_Server_AES("allrank", week, "202346", PlatFormType::facebook, "1,2", Desc, {});
       },
       "/Gameappdata/getFriendsRank" + Encoded(R"("rank_tag":"1","rank_type":"week","date":"202346","order":"1",)"
                                               R"("fb_id":"1,2","plat":"facebook","version":"config8")")},
      {[] { Ranks::RequestRankListWithScore_AES("allrank", Asc, 500, 10500, 1, {}); },
       "/Gameappdata/getRankList_withScore" +
           Encoded(
               R"("rank_tag":"1","num":"1","start_score":"500","end_score":"10500","order":"2","version":"config8")")},
      {[] { Ranks::RequestRankListWithScore_AES("allrank", Asc, 500, 500, -5, {}); },
       "/Gameappdata/getRankList_withScore" +
           Encoded(R"("rank_tag":"1","num":"1","start_score":"500","order":"2","version":"config8")")},
      {[] { Ranks::RequestGetCampaignInfo({}); }, "/api/campaign/getCampaignInfo appid=config1&lid=4"},
      {[] { Ranks::RequestGroupCompeteData({}); }, "/api/Groupcompete/pullGroupCompeteData appid=config1&uid=u42"},
      {[] { Ranks::UploadHornorScore(900); },
       R"(/api/Groupcompete/pushGroupCompeteData appid=config1&uid=u42&level=1&score=900&uinfo={"playerName":"Ada",)"
       R"("hornorlevel":"0","playerLvl":"1","subscription":"no","headiconID":"7","country":""})"},
      {[] { Ranks::RequestFriendRankList_groupcompete(PlatFormType::facebook, "1,2", {}); },
       "/api/Groupcompete/getFriendsRank appid=config1&fb_id=1,2&plat=facebook"},
      {[] { Ranks::RequestBattlePassDataAES({}); }, "/api/battlepass/getInfo appid=config1&version=config8"},
      {[] { Ranks::RequestScoringChallengeData({}); }, "/api/Challengecompete/pullData appid=config1&uid=u42&level=1"},
      {[] { Ranks::UploadScoringChallengeScore(70); },
       R"(/api/Challengecompete/pushData appid=config1&uid=u42&score=70&)"
       R"(uinfo={"playerName":"Ada","headiconID":"7","country":"","pictureUrl":""})"},
      {[] {
         // Delete takes its user and list from the component's fields, so they are filled first.
         // Its form has the same token as the others, but as a plain member without ciphertext.
         DeletePlayerInRank& tool = MakeObject("tool").Add<DeletePlayerInRank>();
         tool.userId = "u42";
         tool.rankKey = "viprank";
         tool.Delete();
       },
       "/Appdata/deleteRankUser app_id=config1&user_id=u42&uuid=" + device + "&stamp=1700000000&token=" + token +
           "&rank_key=viprank&version=config8"},
      {[] { OrvelApp::Email(2, {}); }, "/api/Email/getEmailInfo appid=config1&uid=u42&lid=2&version=config9"},
      {[] { OrvelApp::MultiEmail(2, {}); }, "/api/Email/getMultiEmailInfo appid=config1&uid=u42&lid=2"},
      {[] { OrvelApp::DeleteEmail("9", {}); }, "/api/Email/delEmailInfo appid=config1&uid=u42&id=9"},
      {[] { OrvelApp::DeleteMultiEmail("9", {}); }, "/api/Email/delMultiEmailInfo appid=config1&uid=u42&id=9"},
      {[] { OrvelApp::Recode("HI", {}); }, "/api/Redcode/authRedCode appid=config1&uid=" + device + "&redcode=HI"},
      {[] { OrvelApp::AddResponse("a@b", "fine", {}); }, "/api/Response/addResponse appid=config1&uid=" + device +
                                                             "&nickname=Ada&version=config8&email=a@b&response=fine"},
      {[] { OrvelApp::Statistics("", "two", "three", 4, {}); },
       "/api/Dot/OnEventVer appid=config1&uid=" + device + "&event2=two&version=config8&num_count=4"},
      {[] { OrvelHttpHelper::GetRequest(Hosts::Rank() + "/q", {}, {{"a b", "1&c=2"}, {"d", "é"}}); },
       "/q?a%20b=1%26c%3D2&d=%C3%A9 "},
  };
  // A GET has no body, so its expected text ends with the space after the query. Reserved
  // characters are encoded there: the & within a value becomes %26, and é becomes its two UTF-8
  // bytes, %C3%A9.
  for (const auto& [send, expected] : cases) {
    send();
    EXPECT_EQ(stage.Last(), expected);
  }
  // Neither the token nor a word that goes into it may appear in the log, even after two more
  // frames.
  stage.Frames(2);
  EXPECT_FALSE(stage.Logged(token));
  EXPECT_FALSE(stage.Logged("pigeon"));
}

// After the login the two kinds of request use different ids: a pull still asks as the guest u42,
// while a push reports for f7 and under another name.
TEST(Forms, AfterAFacebookLoginPullsStillNameTheGuest) {
  ServerStage stage;
  stage.LogIn();
  stage.Answer("/Gameuser/myid", R"({"status":1,"data":"f7"})");
  FacebookManger::Instance().LoginFacebook();
  stage.Frames(20);
  ScoreRankRequest::RequestGroupCompeteData({});
  EXPECT_TRUE(stage.Last().ends_with("uid=u42")) << stage.Last();
  ScoreRankRequest::UploadHornorScore(5);
  EXPECT_NE(stage.Last().find(R"(uid=f7&level=1&score=5&uinfo={"playerName":"Robin")"), std::string::npos)
      << stage.Last();
  EXPECT_EQ(preferences->ReadText("Network_FacebookID_f7"), "100");
  EXPECT_FALSE(ServerManager::Instance().CanUploadPlayerName());
}

TEST(Analytics, ReachTheSdkOnlyOnceTheyAreOpened) {
  // Notes just the events that are tracked, each as its name and details, and answers every call
  // with an empty value.
  struct Tracking : ServerStage::PlainSdk {
    std::string tracked;
    Value Call(std::string_view method, std::span<const Value> arguments) override {
      if (method == "trackEventToOrvel") tracked += ToString(arguments[0]) + ":" + ToString(arguments[1]) + " ";
      return {};
    }
  };
  ServerStage stage;
  auto made = std::make_unique<Tracking>();
  // The reference is taken before the ownership goes to SetSdk. The object itself doesn't move, so
  // it can be read as long as that SDK is in use.
  const Tracking& tracking = *made;
  SetSdk(std::move(made));
  // Both passes send the same four events, but the expected text has each of them once, so nothing
  // was tracked while it was closed.
  for (const bool closed : {true, false}) {
    if (!closed) OrvelApp::analytics->Statistics3Close = false;
    OrvelApp::Statistics3(StatisticsEventOne::coins_get, "pickup", 12);
    OrvelApp::Statistics3(StatisticsEventOne::data_video, "click");
    // Sent without details, gems is expected with the same pickup,12 as coins_get and not with the
    // click sent just before.
    OrvelApp::Statistics3(StatisticsEventOne::gems);
    OrvelApp::Statistics3("user_level_5");
  }
  EXPECT_EQ(tracking.tracked, "coins_get:pickup,12 data_video:click gems:pickup,12 user_level_5:\"\" ");
  EXPECT_TRUE(stage.Logged("coins_get............pickup...........12"));
}

}  // namespace
}  // namespace play
