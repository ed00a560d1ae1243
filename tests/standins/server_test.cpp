// Sends requests to the server's stand-in over real HTTP. This file writes the forms itself, without the game's code.
#include <gtest/gtest.h>

#include <nlohmann/json.hpp>
#include <set>
#include <thread>

#include "engine/content/json.h"
#include "engine/content/settings.h"
#include "engine/core/clock.h"
#include "engine/core/hash.h"
#include "engine/core/text.h"
#include "engine/device/files.h"
#include "engine/device/system_info.h"
#include "game/startup/global_init.h"
#include "standins/sdk/desktop_sdk.h"
#include "standins/server/database.h"
#include "standins/server/local_server.h"
#include "standins/stand_ins.h"
#include "tests/support/stage.h"
#include "tests/support/stand_in_server.h"

namespace play {
namespace {

constexpr std::int64_t day = 86400;
const std::string origin(localServerOrigin);

// A device and the id that the server gave for it. Tests also pair them wrongly to play a
// stranger, or put several ids with commas into `id` to ask for many users at once.
struct User {
  std::string device, id;
};

// Each test talks to a server that the constructor sets up for its stage. The helpers build on
// each other: Signed adds the user's fields, Encoded wraps them, Post sends and parses, and Done
// runs the frame in which the reply must come.
class StandInServer : public testing::Test {
 protected:
  StandInServer() { UseStandInServer(stage); }

  // One frame has to be enough for the reply. Tests that expect a wait run their own frames
  // instead.
  HttpRequest Done(HttpRequest request) {
    stage.Frame(0);
    EXPECT_TRUE(request.done());
    return request;
  }
  HttpRequest Get(const std::string& path) { return Done(http->Get(origin + path)); }
  Json Post(const std::string& path, FormFields fields) {
    return ParseJson(Done(http->Post(origin + path, std::move(fields))).text());
  }
  // Paths under /api/ want "appid", the encoded ones "app_id". The server refuses the wrong one
  // with "appid is missing".
  Json Plain(const std::string& path, FormFields fields = {}) {
    fields.emplace_back("appid", "1");
    return Post("/api/" + path, fields);
  }
  // app_id stays beside the ciphertext, because the server refuses a request that has it inside.
  Json Encoded(const std::string& path, const Json& inside) {
    return Post(path, {{"app_id", "1"}, {"ciphertext", EncodeAsDesktopSdk(inside.dump())}});
  }
  /// The fields that identify a user. Their stamp is years old, which the server has to accept.
  static Json Head(const User& user) {
    // The hash covers id, secret word, "1", device and stamp, joined in this order with nothing
    // between them. A change to one of them without a new token gets the request refused.
    const std::string token = Md5Hex(user.id + Setting("tokenWord") + "1" + user.device + "1700000000");
    return {{"user_id", user.id}, {"uuid", user.device}, {"stamp", "1700000000"}, {"token", token}};
  }
  // update() replaces fields of the same name, so a caller can't pass a wrong token or stamp
  // through here. The test of refusals calls Encoded for that.
  Json Signed(const User& user, const std::string& name, Json fields) {
    fields.update(Head(user));
    return Encoded("/Gameappdata/" + name, fields);
  }

  // The server keeps one guest for each device name, so asking twice with "phone" gives the same
  // id.
  User Guest(const std::string& device) { return {device, Encoded("/Gameuser/myid", {{"uuid", device}})["data"]}; }
  // The account decides and not the device: account "100" gets the same id on a phone and on a
  // tablet.
  User Social(const std::string& device, const std::string& id) {
    return {device, Encoded("/Gameuser/myid", {{"uuid", device}, {"plat", "facebook"}, {"plat_id", id}})["data"]};
  }
  Json PushHonour(const User& user, int score, const std::string& record = "{}") {
    return Plain("Groupcompete/pushGroupCompeteData",
                 {{"uid", user.id}, {"score", ToString(score)}, {"uinfo", record}});
  }
  Json PushChallenge(const User& user, int score) {
    return Plain("Challengecompete/pushData", {{"uid", user.id}, {"score", ToString(score)}, {"uinfo", "{}"}});
  }
  Json Honour(const User& user) { return Plain("Groupcompete/pullGroupCompeteData", {{"uid", user.id}})["data"]; }
  Json Challenge(const User& user) { return Plain("Challengecompete/pullData", {{"uid", user.id}})["data"]; }
  // Tag "1" is the list of all players, "2" that of subscribers. The result is an object with ids
  // as names, best score first. A request without "num" gets 100 rows, so 1000 leaves room for the
  // users that a test adds.
  Json Top(const User& user, const std::string& tag = "1", const std::string& count = "1000") {
    return Signed(user, "getRankList", {{"rank_tag", tag}, {"order", "1"}, {"num", count}})["data"];
  }
  Json Mails(const User& user, const std::string& path = "getEmailInfo", const std::string& language = "4") {
    return Plain("Email/" + path, {{"uid", user.id}, {"lid", language}})["data"];
  }

  // Finds the user's row by id. A user who is not in the list gives null, so an expected score
  // such as 900000 is not met.
  static Json RowOf(const User& user, const Json& season) {
    for (const Json& row : season["rank_data"])
      if (row["uuid"] == user.id) return row;
    return nullptr;
  }
  // The names come in the order of the reply, so for a rank list the first name is the leader's
  // id. This rests on Json keeping the order of members.
  static std::vector<std::string> Names(const Json& object) {
    std::vector<std::string> names;
    for (const auto& member : object.items()) names.push_back(member.key());
    return names;
  }
  // exchange() hands back the score above and stores the present one for the next turn. With 900,
  // 800, 800 the third check is 800 < 800 and fails, so ties are caught too.
  static void ExpectBestFirstWithoutTies(const Json& rows) {
    int above = std::numeric_limits<int>::max();
    for (const Json& row : rows) EXPECT_LT(Int(row["score"]), std::exchange(above, Int(row["score"])));
  }
  static std::int64_t Now() { return clock.utc().unixSeconds(); }
  // Fractions are allowed: 0.5 moves the clock by twelve hours.
  static void AdvanceDays(double days) { clock.SetUtc(clock.utc() + Duration::Days(days)); }

  Stage stage;
};

// ---- on any date

class StandInServerOn : public StandInServer, public testing::WithParamInterface<const char*> {
 protected:
  // The date is set before the guest is created, so the user's first day, from which the welcome
  // mail runs, is the date under test.
  StandInServerOn() {
    clock.SetUtc(*ParseDateTime(GetParam()));
    me = Guest("phone");
  }
  User me;
};
// A leap day, the first second of a Monday and the last second of a Sunday: the latter two lie on
// either side of the change of the weekly season.
INSTANTIATE_TEST_SUITE_P(Dates, StandInServerOn,
                         testing::Values("2028/02/29 08:30:00", "2026/12/28 00:00:00", "2037/06/14 23:59:59"));

TEST_P(StandInServerOn, ReturnsTimeAndCountry) {
  // The server has to tell the time of the clock that the test has set, not that of the machine.
  EXPECT_EQ(Get("/index/gettime").text(), ToString(Now()));
  EXPECT_EQ(Get("/json/").text(), R"({"countryCode":"GB"})");
}

TEST_P(StandInServerOn, HasFullWeeklyLists) {
  // The first request has no "num" and so shows how many rows the server gives by itself.
  const Json world = Signed(me, "getRankList", {{"rank_tag", "1"}, {"order", "1"}})["data"], vips = Top(me, "2", "50");
  ASSERT_EQ(world.size(), 100u);
  ASSERT_EQ(vips.size(), 50u);
  ExpectBestFirstWithoutTies(Top(me));
  for (const Json& row : vips) EXPECT_EQ(row["subscription"], "yes");
  EXPECT_EQ(Names(world.front()), (std::vector<std::string>{"playerName", "country", "playerLvl", "subscription",
                                                            "picturlurl", "facebookID", "score"}));

  // A player with slightly fewer points than number 70 asks for the next player above, to take over that rank.
  const std::string seventieth = Names(world)[69];
  const int score = Int(world[seventieth]["score"]);
  // Order "2" starts from the lowest score in the range. With s points for number 70, the range s
  // to s + 10000 includes s itself, so the one row asked for is number 70 and not a better player.
  const Json next = Signed(me, "getRankList_withScore",
                           {{"rank_tag", "1"},
                            {"num", "1"},
                            {"start_score", ToString(score)},
                            {"end_score", ToString(score + 10000)},
                            {"order", "2"}})["data"];
  ASSERT_EQ(Names(next), std::vector{seventieth});
  EXPECT_EQ(next[seventieth]["level"], 70);
}

TEST_P(StandInServerOn, RunsAnHonourSeasonThatEndsOnMonday) {
  const Json season = Honour(me);
  ASSERT_EQ(season["rank_data"].size(), 30u);
  ExpectBestFirstWithoutTies(season["rank_data"]);
  EXPECT_EQ(RowOf(me, season)["score"], 0);
  EXPECT_TRUE(RowOf(me, season)["uinfo"].is_object());
  // The user has 0 points and no two scores are equal, so the user is last, at index 29. Index 28
  // is the weakest rival.
  EXPECT_LT(Int(season["rank_data"][28]["score"]), 1000) << "a first run passes nobody";
  EXPECT_GT(Int(season["rank_data"][0]["score"]), 50000);

  // On Monday 2026/12/28 at 00:00:00 the end has to be a full seven days away, as 0 seconds left
  // is not allowed. On Sunday 2037/06/14 at 23:59:59 it is one second away.
  const DateTime end = clock.utc() + Duration::Seconds(Int(season["left_seconds"]));
  EXPECT_EQ(end.weekDay(), 1);
  EXPECT_EQ(end, end.midnight());
  EXPECT_TRUE(end > clock.utc() && end <= clock.utc() + Duration::Days(7));

  const Json& bands = season["reward"];
  ASSERT_EQ(bands.size(), 6u);
  for (std::size_t i = 0; i < 5; ++i) EXPECT_GT(Int(bands[i]["goods"].at(0)["goods_num"]), 0);
  // The bands fall without gap or overlap: if one has rs_lower 500, the next has rs_ceil 499. The
  // loop starts at 2, so the step between the first two bands is not compared.
  for (std::size_t i = 2; i < 6; ++i) EXPECT_EQ(Int(bands[i]["rs_ceil"]), Int(bands[i - 1]["rs_lower"]) - 1);
  EXPECT_EQ(bands[5]["goods"], Json::array());
}

TEST_P(StandInServerOn, RunsAChallengeSeason) {
  const Json season = Challenge(me);
  EXPECT_EQ(season["rank_data"].size(), 30u);
  ExpectBestFirstWithoutTies(season["rank_data"]);
  EXPECT_EQ(RowOf(me, season)["last_season_rank"], -1);
  const std::int64_t elapsed = Now() - Long(season["start_timestamp"]), activity = Long(season["activity_time"]);
  // A season lasts `multiple` times as long as its activity, and left_seconds counts only to the
  // end of the activity. With an activity of 100 and a multiple of 3, 40 seconds in leave 60, and
  // 250 seconds in leave 0 although the season still runs.
  EXPECT_TRUE(elapsed >= 0 && elapsed < activity * Int(season["multiple"]));
  EXPECT_EQ(Long(season["left_seconds"]), std::max<std::int64_t>(activity - elapsed, 0));
  EXPECT_EQ(season["reward"][1].dump(),
            R"({"name":"2","rs_ceil":2,"rs_lower":2,"goods":[{"goods_type":1,"goods_num":7000},)"
            R"({"goods_type":2,"goods_num":10},{"goods_type":3,"goods_num":2},{"goods_type":4,"goods_num":4}]})");
}

TEST_P(StandInServerOn, BeginsTheBuildsPassSeasonWhenItIsFirstAskedFor) {
  const Json first = Plain("battlepass/getInfo");
  EXPECT_EQ(first["msg"], "success");
  EXPECT_EQ("Season" + TextOf(first["data"]["season"]), GlobalInit::BattlePassSeasonName);
  EXPECT_EQ(first["data"]["start_time"], clock.utc().midnight().unixSeconds());
  // The season begins at midnight of the day of the first question, not at the moment of asking,
  // and lasts 30 days.
  EXPECT_EQ(first["data"]["end_time"], clock.utc().midnight().unixSeconds() + 30 * day);
  // Forty days later that season is over, yet the server has to repeat its first answer unchanged.
  AdvanceDays(40);
  EXPECT_EQ(Plain("battlepass/getInfo"), first);
}

TEST_P(StandInServerOn, GivesEveryCampaignItsTurnInFourWeeks) {
  ASSERT_EQ(stage.Play("server campaigns"), "");
  std::map<std::string, std::string> products;
  std::map<std::string, std::int64_t> ends;
  // 56 steps of half a day make the four weeks.
  for (int step = 0; step < 56; ++step, AdvanceDays(0.5)) {
    int collections = 0, packs = 0;
    // Keeps the reply in a variable, because the loop runs over a part of it, which would not
    // outlive a temporary.
    const Json reply = Plain("campaign/getCampaignInfo");
    for (const Json& campaign : reply["data"]) {
      const std::string code = campaign["title"];
      // The times arrive as texts in milliseconds, while Now() counts seconds.
      const std::int64_t start = *ParseLong(String(campaign["start_time"])) / 1000;
      const std::int64_t end = *ParseLong(String(campaign["end_time"])) / 1000;
      EXPECT_TRUE(start <= Now() && Now() < end) << code;
      // A code seen for the first time has the end 0, which lies before its start. After that the
      // end must stay the same, or the earlier turn must be over before a new one starts.
      EXPECT_TRUE(ends[code] == end || ends[code] <= start) << code << " has moved its end";
      ends[code] = end;
      products[code] = campaign["cgid"];
      // Comparing texts works here because the codes all have three digits, so their order as text
      // is that of the numbers.
      const bool collection = code >= "007" && code <= "009";
      ++(collection ? collections : packs);
      EXPECT_TRUE(!collection || end - start >= 7 * day) << code;
    }
    EXPECT_LE(collections, 1);
    EXPECT_LE(packs, 2);
  }
  // A std::map sorts by code, so the text doesn't depend on which campaign came first. A code is
  // in it only if its campaign has had a turn.
  EXPECT_EQ(Json(products).dump(), R"({"001":"16","002":"42","003":"43","004":"40","005":"45","006":"46",)"
                                   R"("007":"","008":"","009":"","012":"49","013":"","014":"38"})");
}

TEST_P(StandInServerOn, WelcomesANewPlayerAndSendsAGiftEachWeek) {
  const Json mails = Mails(me);
  ASSERT_EQ(Names(mails), (std::vector<std::string>{"welcome", "letter"}));
  EXPECT_EQ(mails["welcome"]["goods"][2].dump(), R"({"goods_type":"1","goods_id":"3","goods_num":"2"})");
  EXPECT_EQ(mails["welcome"]["end_time"], ToString(Now() + 30 * day));
  EXPECT_EQ(mails["letter"]["goods"], Json::array());

  std::set<std::string> gifts, titles;
  for (int week = 0; week < 5; ++week) {
    AdvanceDays(7);
    // The newest mail is the last one, so each week adds that week's gift.
    gifts.insert(Names(Mails(me)).back());
    EXPECT_FALSE(Mails(me).back()["goods"].empty());
    for (const char* language : {"1", "2", "3", "4"})
      for (const Json& mail : Mails(me, "getEmailInfo", language)) titles.insert(String(mail["emails"]["eTitle"]));
  }
  EXPECT_EQ(gifts.size(), 5u);
  // Three titles in four languages make 12, although five different gifts have come: the gifts
  // share their title.
  EXPECT_EQ(titles.size(), 3u * 4);
  // Five weeks are 35 days, and the welcome mail ended after 30. Earlier gifts must be gone as
  // well, which leaves the newest.
  EXPECT_EQ(Mails(me).size(), 1u) << "the others have run out";
}

// ---- users

TEST_F(StandInServer, KnowsAUserAgainAfterARestart) {
  const User me = Guest("phone"), social = Social("phone", "100");
  EXPECT_EQ(std::set({me.id, social.id, Guest("tablet").id}).size(), 3u);
  // The quote, the semicolon, the & and the é must pass through the form, the encoding and the
  // database unchanged.
  Signed(me, "commit", {{"rk", "playerName"}, {"rv", "Jo'); DROP TABLE texts; -- & é"}});
  // Starting the server again means that the ids and the name below have to come from what was
  // stored.
  StartLocalServer();
  EXPECT_EQ(Guest("phone").id, me.id);
  EXPECT_EQ(Social("tablet", "100").id, social.id);
  EXPECT_EQ(Signed(me, "get", {{"rk", "playerName"}})["data"][me.id], "Jo'); DROP TABLE texts; -- & é");
}

TEST_F(StandInServer, RefusesWrongTokensAndStrangers) {
  // The thief has a device that the server knows and another user's id. Signed makes a matching
  // token for this pair, so the refusal has to come from the check of the device.
  const User me = Guest("phone"), other = Guest("tablet"), thief{"tablet", me.id};
  const Json name = {{"rk", "playerName"}, {"rv", "Mine"}};
  // Changes one field after the token was made. A new stamp thus no longer fits its token, and
  // "app_id" is added where it doesn't belong.
  const auto with = [&](const char* field, const char* value) {
    Json inside = name;
    inside.update(Head(me));
    inside[field] = value;
    return Encoded("/Gameappdata/commit", inside);
  };
  // All the requests are sent while this array is built, in its order. The loop below only
  // compares the replies.
  const std::pair<Json, const char*> cases[] = {
      {with("token", "0123456789abcdef0123456789abcdef"), "the token is wrong"},
      {with("stamp", "1700000001"), "the token is wrong"},
      {with("app_id", "1"), "app_id belongs outside ciphertext"},
      {Post("/Gameappdata/commit", {{"app_id", "1"}, {"ciphertext", "?"}}), "ciphertext can't be decoded"},
      {Signed(thief, "commit", name), "this device has not signed the user in"},
      {Signed(thief, "hcommit", {{"rk", "OurRun"}, {"json", "{}"}}), "this device has not signed the user in"},
      {Signed(me, "hcommit", {{"rk", "OurRun"}, {"json", "{"}}), "the document is not a JSON object"},
      {PushHonour({"phone", Names(Top(me)).front()}, 5), "the user is unknown"},
      {PushHonour(me, -5, R"({"country":"FR"})"), "score is below 0"},
      {Post("/api/battlepass/getInfo", {{"app_id", "1"}}), "appid is missing"},
  };
  for (const auto& [reply, message] : cases) EXPECT_EQ(reply, (Json{{"status", 0}, {"msg", message}}));
  // The server answers false for a value that was not set, so these lines show that no refused
  // commit has stored a name for either user.
  EXPECT_EQ(Signed(other, "get", {{"rk", "playerName"}})["data"][other.id], false);
  EXPECT_EQ(Signed(me, "get", {{"rk", "playerName"}})["data"][me.id], false);
  EXPECT_EQ(RowOf(me, Honour(me))["uinfo"].count("country"), 0u) << "a refused push has left its record";
}

TEST_F(StandInServer, LetsTwoUsersFindEachOther) {
  const User ann = Guest("phone"), ben = Guest("tablet");
  const std::string rival = Names(Top(ann)).front();
  Signed(ben, "commit", {{"rk", "playerName"}, {"rv", "Ben"}});
  Signed(ben, "hcommit", {{"rk", "OurRun"}, {"json", R"({"playerName":"Ben","country":"DE"})"}});
  // The lower score comes second on purpose: the lists below have to keep 900000. The record has
  // an old name, to show which source the server takes the name from.
  PushHonour(ben, 900000, R"({"playerName":"Ben before","headiconID":"7","subscription":"yes"})");
  PushHonour(ben, 800000, R"({"playerName":"Ben before","headiconID":"7","subscription":"yes"})");
  PushHonour(ann, 700000);

  // The token is made from the whole list of ids, and the reply has one member for each of them,
  // rivals included.
  const User all{"phone", ann.id + "," + ben.id + "," + rival};
  const Json names = Signed(all, "get", {{"rk", "playerName"}})["data"];
  EXPECT_EQ(names, (Json{{ann.id, false}, {ben.id, "Ben"}, {rival, Top(ann)[rival]["playerName"]}}));
  const Json documents = Signed(all, "hgetall", {{"rk", "OurRun"}})["data"];
  EXPECT_EQ(documents[ann.id], false);
  EXPECT_EQ(documents[ben.id]["country"], "DE");

  EXPECT_EQ(Names(Top(ann, "1", "2")), (std::vector{ben.id, ann.id}));
  // The "subscription" in the pushed record brings Ben into list "2". Name and country come from
  // what Ben has committed, not from that record.
  EXPECT_EQ(Top(ann, "2")[ben.id].dump(), R"({"playerName":"Ben","country":"DE","score":900000})");
  EXPECT_FALSE(Top(ann, "2").contains(ann.id));
  EXPECT_EQ(Honour(ann)["rank_data"].size(), 30u);
  // In the season's list the icon and the subscription come from the pushed record, but the name
  // is again the committed one.
  EXPECT_EQ(RowOf(ben, Honour(ann))["uinfo"].dump(),
            R"({"playerName":"Ben","headiconID":"7","subscription":"yes","hornorlevel":"2"})");
  EXPECT_EQ(RowOf(ann, Honour(ben))["score"], 700000);
}

TEST_F(StandInServer, RanksASocialUserAndItsGuestAsOneAmongFriends) {
  const User guest = Guest("phone"), social = Social("phone", "100"), idle = Social("tablet", "200");
  PushHonour(guest, 800000);
  PushHonour(social, 900000);
  // The guest's own push was 800000. The row shows the better score of the two users that belong
  // together.
  EXPECT_EQ(RowOf(guest, Honour(guest))["score"], 900000);
  EXPECT_EQ(Names(Top(guest)).front(), guest.id);
  // Others see the pair once, under the social id, while the guest finds itself under its own id
  // in the line above.
  EXPECT_EQ(Names(Top(idle)).front(), social.id);
  EXPECT_FALSE(Top(idle).contains(guest.id));

  // Account 999 is unknown and is missing from both replies. Account 200 has no score: the weekly
  // list keeps it with false, which makes five, and the season's list leaves it out, which makes
  // four.
  const std::string ids = "100,200,103,101,102,999";
  const Json week = Signed(social, "getFriendsRank", {{"rank_tag", "1"}, {"order", "1"}, {"fb_id", ids}})["data"];
  const Json season = Plain("Groupcompete/getFriendsRank", {{"fb_id", ids}})["data"];
  ASSERT_EQ(week.size(), 5u);
  ASSERT_EQ(season.size(), 4u);
  // The ids were sent as 100, 200, 103, 101, 102, so the order 100 to 103 must come from the
  // scores.
  for (std::size_t i = 0; i < 4; ++i) {
    EXPECT_EQ(week[Names(week)[i]]["facebookID"], ToString(100 + i));
    EXPECT_EQ(season[i]["facebookID"], ToString(100 + i));
  }
  EXPECT_EQ(Names(week).front(), social.id);
  EXPECT_EQ(week[idle.id], false);
  EXPECT_EQ(season[0]["uuid"], guest.id);
}

TEST_F(StandInServer, RemovesOnlyTheDevicesOwnUserFromAList) {
  const User me = Guest("phone");
  PushHonour(me, 900000, R"({"subscription":"yes"})");
  const auto remove = [&](const User& user) {
    FormFields fields{{"app_id", "1"}, {"rank_key", "allrank"}};
    // The loop needs a variable here: items() only refers to the object, and a temporary would be
    // gone before the first turn.
    const Json head = Head(user);
    for (const auto& [name, value] : head.items()) fields.emplace_back(name, value);
    return Post("/Appdata/deleteRankUser", fields)["status"];
  };
  // The token fits the pair, but the tablet has not signed this user in, so the entry has to stay.
  EXPECT_EQ(remove({Guest("tablet").device, me.id}), 0);
  EXPECT_TRUE(Top(me).contains(me.id));
  EXPECT_EQ(remove(me), 1);
  EXPECT_FALSE(Top(me).contains(me.id));
  // The request names "allrank", so the entry in the subscribers' list stays.
  EXPECT_TRUE(Top(me, "2").contains(me.id));
}

// ---- as time passes

TEST_F(StandInServer, LetsRivalsImproveThroughTheWeek) {
  const User me = Guest("phone");
  // A Monday at midnight. Thirteen steps of half a day lead to Sunday noon, so all the lists
  // belong to one week; a fourteenth would reach the next Monday, when scores start again.
  clock.SetUtc(DateTime(2029, 12, 31));
  const Json monday = Top(me);
  Json before = monday;
  for (int step = 0; step < 13; ++step) {
    AdvanceDays(0.5);
    const Json now = Top(me);
    for (const auto& [id, row] : now.items()) EXPECT_GE(Int(row["score"]), Int(before[id]["score"]));
    before = now;
  }
  EXPECT_GT(Int(before.front()["score"]), 2 * Int(monday.front()["score"]));
  EXPECT_NE(Names(before), Names(monday)) << "nobody has overtaken anybody";
}

TEST_F(StandInServer, ReportsLastWeeksResultInTheListAndByMail) {
  const User winner = Guest("phone"), second = Guest("tablet"), idle = Guest("watch");
  PushHonour(winner, 900000);
  PushHonour(second, 800000);
  const int season = Honour(winner)["current_season"];
  // As long as the season runs there is no mail about its result.
  EXPECT_EQ(Mails(second, "getMultiEmailInfo"), Json::object());
  // Seven days always cross exactly one Monday midnight, so the season number rises by one.
  AdvanceDays(7);
  EXPECT_EQ(Honour(winner)["current_season"], season + 1);
  EXPECT_EQ(RowOf(winner, Honour(winner))["is_last_champion"], 1);
  const Json row = RowOf(second, Honour(second));
  EXPECT_EQ(row["is_last_champion"], 0);
  EXPECT_EQ(row["last_season_score"], 800000);
  EXPECT_EQ(row["score"], 0);

  // A user who has pushed no score gets no mail about a result.
  EXPECT_EQ(Mails(idle, "getMultiEmailInfo"), Json::object());
  const Json mails = Mails(second, "getMultiEmailInfo");
  ASSERT_EQ(mails.size(), 1u);
  EXPECT_EQ(mails.front()["rank"], "2");
  EXPECT_EQ(String(mails.front()["type"]).substr(5), "203001");
  EXPECT_EQ(Plain("Email/delMultiEmailInfo", {{"uid", second.id}, {"id", Names(mails).front()}})["status"], 1);
  EXPECT_EQ(Mails(second, "getMultiEmailInfo"), Json::object());
}

TEST_F(StandInServer, LeadsTheChallengeThroughActivityRewardAndTheNextSeason) {
  const User me = Guest("phone");
  const Json first = Challenge(me);
  EXPECT_EQ(first["start_timestamp"], DateTime(2030, 1, 1).unixSeconds()) << "the usual date is early in the activity";
  PushChallenge(me, 200000);
  PushChallenge(me, 300000);
  // After four days the activity is over but the season is not: a push is refused, and
  // start_timestamp is still the same.
  AdvanceDays(4);
  EXPECT_EQ(PushChallenge(me, 400000)["status"], 0);
  const Json last = Challenge(me);
  EXPECT_EQ(last["start_timestamp"], first["start_timestamp"]);
  EXPECT_EQ(RowOf(me, last)["score"], 300000);
  const auto& rows = last["rank_data"];
  // The rank is the place in the list, counted from 1. It is taken on the fourth day and has to
  // hold until the season ends, so rivals may no longer overtake anybody.
  const auto rank = std::find(rows.begin(), rows.end(), RowOf(me, last)) - rows.begin() + 1;

  // Nine days after the start the next season runs: the score is back at 0, and the old result has
  // moved to the last_season fields.
  AdvanceDays(5);
  const Json row = RowOf(me, Challenge(me));
  EXPECT_EQ(row["score"], 0);
  EXPECT_EQ(row["last_season_score"], 300000);
  EXPECT_EQ(row["last_season_rank"], rank);
}

// ---- what is given once

TEST_F(StandInServer, DeletesAMailOnceForGuestAndSocialUserTogether) {
  const User guest = Guest("phone"), social = Social("phone", "100"), other = Guest("tablet");
  EXPECT_EQ(Plain("Email/delEmailInfo", {{"uid", guest.id}, {"id", "welcome"}})["status"], 1);
  // The guest has already deleted this mail, so the social user of the same device gets status 0
  // and can't collect its goods again.
  EXPECT_EQ(Plain("Email/delEmailInfo", {{"uid", social.id}, {"id", "welcome"}})["status"], 0);
  EXPECT_EQ(Names(Mails(social)), std::vector<std::string>{"letter"});
  EXPECT_EQ(Mails(other).size(), 2u);
}

TEST_F(StandInServer, AcceptsACodeOnceForEachDevice) {
  // The cases build on each other: the first uses up the code for "phone", so the second gets 203.
  // A leading space and small letters don't make it a new code, and "tablet" may still use it.
  const struct {
    const char *device, *code, *reply;
  } cases[] = {
      {"phone", "FIRSTCLASS", R"({"status":200,"data":[{"goods_type":"1","goods_id":"2","goods_num":"3"}]})"},
      {"phone", " firstclass", R"({"status":203,"data":[]})"},
      {"tablet", "FirstClass", R"({"status":200,"data":[{"goods_type":"1","goods_id":"2","goods_num":"3"}]})"},
      {"phone", "LASTPOST", R"({"status":201,"data":[]})"},
      {"phone", "", R"({"status":202,"data":[]})"},
  };
  for (const auto& each : cases)
    EXPECT_EQ(Plain("Redcode/authRedCode", {{"uid", each.device}, {"redcode", each.code}}).dump(), each.reply);
}

TEST_F(StandInServer, KeepsFeedbackAndStatistics) {
  // A space, +, = and & have a meaning in a form and must arrive as plain characters. The 10000
  // letters try a long body.
  const std::string letter = "1 + 1 = 2 & " + std::string(10000, 'x');
  EXPECT_EQ(Plain("Response/addResponse", {{"response", letter}})["status"], 1);
  EXPECT_EQ(Plain("Dot/OnEventVer", {{"event1", "start"}})["status"], 1);
  // Reads the server's own file through a second connection. Feedback and statistics lie in the
  // same table, hence two rows.
  const auto rows = standin::Database(files->Resolve("server.db")).Rows("SELECT fields FROM reports");
  ASSERT_EQ(rows.size(), 2u);
  EXPECT_EQ(ParseJson(rows[0][0])["response"], letter);
}

TEST_F(StandInServer, ServesThePicturesOfRivalsAndOfTheSdksPeopleAndNothingElse) {
  std::set<std::string> urls;
  for (const Json& row : Top(Guest("phone")))
    if (row["picturlurl"] != "") urls.insert(String(row["picturlurl"]));
  const std::size_t ofRivals = urls.size();
  // The file is written before the SDK is opened, so that it starts with a signed-in person.
  files->Write("sdk.json", R"({"signedIn":true})");
  const std::unique_ptr<Sdk> sdk = MakeDesktopSdk();
  sdk->Open();
  for (const Json& person : ParseJson(sdk->Ask("friends", ""))) urls.insert(String(person["picture"]));
  // The set drops repeats, so an unchanged size shows that each friend's picture is also a
  // rival's.
  EXPECT_EQ(urls.size(), ofRivals) << "the friends are among the rivals";
  urls.insert(String(ParseJson(sdk->Ask("me", ""))["picture"]));
  // A PNG file starts with the byte 0x89, which is not valid UTF-8 by itself. Position 3 fits a
  // replacement character of three bytes before the letters.
  for (const std::string& url : urls) EXPECT_EQ(Done(http->Get(url)).text().find("PNG"), 3u) << url;

  // %2E%2E is an encoded "..", so these paths try to leave the folder of pictures. /Gameuser/myid
  // exists, but only for POST.
  for (const char* path : {"/", "/pictures/nobody.png", "/pictures/%2E%2E/codes.json", "/Gameuser/myid",
                           "/pictures/%2E%2E/%2E%2E/%2E%2E/icon.png"})
    EXPECT_EQ(Get(path).status(), 404) << path;
  EXPECT_EQ(Done(http->Post(origin + "/Gameappdata/getScore", {{"app_id", "1"}})).status(), 404);
  EXPECT_TRUE(stage.Logged("No good answer from http://server.invalid/pictures/nobody.png"));
}

TEST_F(StandInServer, AnswersManyRequestsAtOnceWhenNoFrameWaits) {
  // Frames no longer wait for replies, so the 40 requests are under way together.
  http->synchronous = false;
  std::vector<HttpRequest> requests(40);
  for (HttpRequest& request : requests) request = http->Get(origin + "/pictures/cat.png");
  // Each turn sleeps for at least a millisecond, which gives the replies 20 seconds or more before
  // the test gives up.
  for (int i = 0; i < 20000 && !std::ranges::all_of(requests, &HttpRequest::done); ++i) {
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
    stage.Frames();
  }
  EXPECT_TRUE(std::ranges::all_of(requests, &HttpRequest::succeeded));
}

// ---- what a story says

TEST_F(StandInServer, LetsAStorySpoilTheNextRequest) {
  const struct {
    const char* story;
    double seconds;  // until the game gets the reply
    const char* reply;
    // Whether the server has deleted the mail, which is independent of what the game hears: with
    // "late 30" the game gives up after 10 seconds, but the mail is gone.
    bool carriedOut;
  } cases[] = {
      {"server next delEmailInfo late 3", 3, R"({"status":1,"msg":"success","data":true})", true},
      {"server next delEmailInfo late 30", 10, "", true},
      {"server next delEmailInfo refused", 0, R"({"status":0,"msg":"refused"})", false},
      {"server next delEmailInfo garbled", 0, R"({"status":1,"data":{"<html>)", false},
      {"server next delEmailInfo silent", 10, "", false},
      {"server next Email/delEmailInfo lost", 0, "", true},
      {"server answer delEmailInfo = \"no way\"", 0, "no way", false},
      {"server absent", 0, "", false},
      {"network off", 0, "", false},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.story);
    // A new device for each case brings a fresh welcome mail. The guest has to be made before the
    // story line, which may cut the connection.
    const User me = Guest(each.story);
    ASSERT_EQ(stage.Play(each.story), "");
    const double begin = clock.realTime;
    const HttpRequest request = http->Post(origin + "/api/Email/delEmailInfo",
                                           {{"appid", "1"}, {"uid", me.id}, {"id", "welcome"}}, {.timeLimit = 10});
    for (int frame = 0; frame < 1000 && !request.done(); ++frame) stage.Frames();
    EXPECT_NEAR(clock.realTime - begin, each.seconds, 0.02);
    EXPECT_EQ(request.text(), each.reply);
    // A request succeeds if any text arrives, even a refusal or a garbled one; only the empty
    // reply counts as failed.
    EXPECT_EQ(request.succeeded(), *each.reply != 0);
    // The connection must be back before the mails are read, or the next line would see a failure
    // instead of the server's state.
    ASSERT_EQ(stage.Play("server back; network on"), "");
    EXPECT_EQ(Mails(me).contains("welcome"), !each.carriedOut);
  }
}

TEST_F(StandInServer, TellsAStoryWhatItGot) {
  const User me = Guest("phone");
  Signed(me, "hcommit", {{"rk", "OurRun"}, {"json", R"({"playerName":"Jo Jo"})"}});
  // hcommit ends with "commit" too, yet must not count as commit: the whole last part of the path
  // is compared. Fields inside the ciphertext and beside it can both be named.
  EXPECT_EQ(stage.Play(R"(expect server got hcommit rk=OurRun json="*Jo Jo*" app_id=1; expect not server got commit)"),
            "");
  EXPECT_TRUE(stage.Play("expect server got myid uuid=tablet").ends_with(R"(the last one had uuid="phone")"));
  // A path that the server doesn't have is an error even after "not", as a misspelt name would
  // otherwise pass unnoticed.
  EXPECT_TRUE(stage.Play("expect not server got myId").ends_with(R"(no path of the server ends with "myId")"));

  // The shifts add up: 26 - 2 = 24 hours, one day. They move the server's clock and leave the
  // game's where it was.
  EXPECT_EQ(stage.Play("server clock +26h; server clock -2h"), "");
  EXPECT_EQ(Get("/index/gettime").text(), ToString(Now() + day));
}

TEST(StandIns, StartAfreshWhenTheirFilesAreDamaged) {
  const Stage stage;
  const std::string damaged(5000, '#');
  files->Write("server.db", damaged);
  // Opening the damaged file must give a new database with its tables, and the old bytes must be
  // kept under another name.
  EXPECT_EQ(standin::Database(files->Resolve("server.db")).Value("SELECT count(*) FROM users"), "0");
  EXPECT_EQ(files->ReadText("server.db.damaged"), damaged);

  // The text breaks off in the middle of "true", as if writing had been interrupted.
  files->Write("sdk.json", "{\"signedIn\":tr");
  const std::unique_ptr<Sdk> sdk = MakeDesktopSdk();
  sdk->Open();
  EXPECT_FALSE(sdk->Ask("isLogin", true));
  EXPECT_TRUE(stage.Logged("The SDK's stand-in starts afresh"));
  EXPECT_TRUE(files->Exists("sdk.json.damaged"));
}

TEST(StandIns, GiveEachFolderItsOwnDeviceAndProfileOutsideStories) {
  const auto idsAt = [](bool inStory) {
    ConnectStandIns(inStory);
    files->Write("sdk.json", R"({"signedIn":true})");
    sdk().Open();
    return std::pair(systemInfo->deviceId, String(ParseJson(sdk().Ask("me", ""))["id"]));
  };
  // Declared outside the block, because the first stage has to end before the second one is made,
  // and its ids are still needed then.
  std::pair<std::string, std::string> first;
  {
    const Stage stage;
    // In a story the ids are fixed, so that each run sees the same device and the profile "100".
    EXPECT_EQ(idsAt(true), std::pair(SystemInfo().deviceId, std::string("100")));
    first = idsAt(false);
    // Connecting again in the same folder must bring back the same pair of ids.
    EXPECT_EQ(idsAt(false), first);
    EXPECT_EQ(systemInfo->network, true);
  }
  const Stage stage;
  const auto second = idsAt(false);
  EXPECT_NE(second.first, first.first);
  EXPECT_NE(second.second, first.second);
}

}  // namespace
}  // namespace play
