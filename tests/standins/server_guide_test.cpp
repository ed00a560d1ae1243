// Compares the tables of docs/server.md with what the game sends and what the server's stand-in answers.
#include <gtest/gtest.h>

#include <nlohmann/json.hpp>
#include <set>

#include "engine/content/settings.h"
#include "engine/core/clock.h"
#include "game/net/hosts.h"
#include "game/net/key_value_request.h"
#include "game/net/network_request.h"
#include "game/net/score_rank_request.h"
#include "game/net/serve_time_update.h"
#include "game/net/server_manager.h"
#include "game/platform/orvel_app.h"
#include "standins/server/game_server.h"
#include "tests/game/profile/player.h"
#include "tests/support/guide.h"
#include "tests/support/stand_in_server.h"

namespace play {
namespace {

using Words = std::vector<std::string>;

/// Adds a text such as "it.data[].score: number" for each value. An object that contains only objects counts as a list,
/// because the names of its members are ids.
void AddShape(const Json& value, const std::string& path, std::set<std::string>& shape) {
  // Example: in {"status":1,"data":{"7":{"score":5},"9":{"score":8}}} both members of "data" are
  // objects, so the ids 7 and 9 become "[]" and one text is left, "it.data[].score: number". The
  // outer object holds a number too, so its names stay.
  const bool isList = value.is_object() && !value.empty() &&
                      std::ranges::all_of(value, [](const Json& each) { return each.is_object(); });
  // An empty object or array adds no text, so two replies that differ only in an empty list have
  // equal shapes.
  if (value.is_object())
    for (const auto& [name, member] : value.items()) AddShape(member, path + (isList ? "[]" : "." + name), shape);
  else if (value.is_array())
    for (const Json& each : value) AddShape(each, path + "[]", shape);
  else shape.insert(path + ": " + value.type_name());
}
// The set drops repeats and order: a list of one row and a list of a hundred like rows have the
// same shape.
std::set<std::string> ShapeOf(const std::string& reply) {
  std::set<std::string> shape;
  AddShape(ParseJson(reply), "it", shape);
  return shape;
}

// Tells whether the words of `some` appear in `all` in the same order, with gaps allowed: {a, c}
// fits {a, b, c}, but {c, a} doesn't.
bool IsSubsequence(const Words& some, const Words& all) {
  auto from = all.begin();
  return std::ranges::all_of(some, [&](const std::string& word) {
    from = std::find(from, all.end(), word);
    // The left side stops the search at the end. The right side then holds in any case and is
    // there for its step past the match, so a word that comes twice in `some` has to come twice in
    // `all`.
    return from != all.end() && from++ != all.end();
  });
}

/// The server's stand-in. On their way from the game to the server, the fields of each request are noted.
struct RecordingStage : PlayerStage {
  // The redirect sets the server's time from the game's clock before each request, so a test that
  // moves the clock moves the server with it. The path is kept, and only the origin is exchanged
  // for the server's address.
  RecordingStage() : server({":memory:", Setting("tokenWord"), Hosts::placeholderOrigin}) {
    UseStandInServer(*this);
    http->scripted = false;
    http->Redirect(Hosts::placeholderOrigin, [this](const HttpCall& call) {
      server.SetTime(clock.utc().unixSeconds());
      const std::string path = call.url.substr(std::string_view(Hosts::placeholderOrigin).size());
      sent[(call.post ? "POST " : "GET ") + path].push_back(FieldsOf(call));
      return Http::Route{server.address() + path, {}, 0};
    });
  }

  // Returns names without values. If the last field is "ciphertext", the outer names are compared
  // with the guide's row "encoded", and the names inside the encoded object are returned in their
  // place.
  Words FieldsOf(const HttpCall& call) const {
    Words fields;
    for (const auto& [name, value] : call.fields) fields.push_back(name);
    if (fields.empty() || fields.back() != "ciphertext") return fields;
    EXPECT_TRUE(IsSubsequence(fields, Split(GuideRows(guide, "encoded").at(0).at(2), ' '))) << call.url;
    fields.clear();
    // Takes the newest call of the SDK as the one that encoded this request, so no other call may
    // come between encoding and sending.
    const std::string& encoded = sdk.calls.back();  // encodeParams {"uuid":…}
    const Json inside = ParseJson(encoded.substr(encoded.find('{'), encoded.rfind('}') + 1 - encoded.find('{')));
    for (const auto& [name, value] : inside.items()) fields.push_back(name);
    return fields;
  }

  void Send(const std::function<void()>& request) {
    request();
    Frames(6);
  }
  std::string LastReplyTo(const std::string& request) {
    // Cuts off the method: "POST /a/b" becomes "/a/b" behind the replay prefix. It asks the
    // server's own address and not the placeholder, so the question isn't noted in `sent`.
    const HttpRequest again = http->Get(server.address() + server.replayPrefix + request.substr(request.find('/')));
    Frames();
    return again.text();
  }

  const std::string guide = ReadProjectFile("docs/server.md");
  standin::GameServer server;
  std::map<std::string, std::vector<Words>> sent;  // by "POST /path"
};

// Compares both ways: each row of the guide with the forms and the reply, then each request sent
// with the rows.
TEST(ServerGuide, ShowsEachRequestAndItsReply) {
  RecordingStage stage;
  LogInAsGuest(stage);
  constexpr RequestCommand login = RequestCommand::GetUniqueUid;
  constexpr auto facebook = PlatFormType::facebook;
  const ResultCallback ignored = [](ReplyStatus, const Json&) {};
  const ReplyCallback unread = [](const ReplyText&) {};
  // Read before a later request moves the clock, so both rank lists ask for the week in which the
  // scores were uploaded.
  const std::string week = ServeTimeUpdate::Instance().Date();
  ServerManager& me = ServerManager::Instance();
  // The order counts. The campaign request moves the clock on by seven days, so the mail requests
  // behind it come when the season of the uploaded scores has ended.
  const std::function<void()> requests[] = {
      [&] {
        NetworkRequest::Request_AES(login, NetworkConnect::Form_AES(login, {{"plat", "facebook"}, {"plat_id", "100"}}),
                                    unread);
      },
      [&] { me.UploadPlayerName("Jo"); },
      [&] { me.PlayerName()->GetStringValue(); },
      [&] { KeyJsonValueRequest::GetAllJsonData(me.currentServerData()->userId, "OurRun", ignored); },
      [&] { ScoreRankRequest::UploadHornorScore(90000); },
      [&] { ScoreRankRequest::UploadScoringChallengeScore(900000); },
      [&] { ScoreRankRequest::RequestGroupCompeteData(ignored); },
      [&] { ScoreRankRequest::RequestScoringChallengeData(ignored); },
      [&] { ScoreRankRequest::RequestFriendRankList_groupcompete(facebook, "100,101", ignored); },
      [&] { ScoreRankRequest::GetRankList_Server_AES("allrank", RankType::week, week, 50, RankOrder::Desc, ignored); },
      [&] { ScoreRankRequest::RequestRankListWithScore_AES("allrank", RankOrder::Asc, 0, 10000, 1, ignored); },
      [&] {
        ScoreRankRequest::RequestFriendRankList_Server_AES("allrank", RankType::week, week, facebook, "100,101",
                                                           RankOrder::Desc, ignored);
      },
      [&] { ScoreRankRequest::RequestBattlePassDataAES(unread); },
      [&] { clock.SetUtc(clock.utc() + Duration::Days(7)), ScoreRankRequest::RequestGetCampaignInfo(unread); },
      [&] { OrvelApp::Email(4, unread); },
      [&] { OrvelApp::MultiEmail(4, unread); },
      [&] { OrvelApp::DeleteEmail("welcome", unread); },
      [&] { OrvelApp::DeleteMultiEmail("place-3130", unread); },
      [&] { OrvelApp::Recode("LATEPOST", unread); },
      [&] { OrvelApp::AddResponse("jo@post.example", "Too fast", unread); },
  };
  for (const auto& request : requests) stage.Send(request);

  std::set<std::string> shown;
  for (const char* method : {"`GET ", "`POST "})
    for (const Words& row : GuideRows(stage.guide, method)) {
      // insert() returns the stored text even if it was there already, and a reference into a
      // std::set stays valid when more is added.
      const std::string& request = *shown.insert(row.at(0)).first;
      const Words fields = row.at(1).empty() ? Words() : Split(row.at(1), ' ');
      std::set<std::string> used;
      // For a row whose request was not sent, [] adds an empty list of forms. `used` then stays
      // empty, and the comparison below fails if the row lists fields.
      for (const Words& form : stage.sent[request]) {
        EXPECT_TRUE(IsSubsequence(form, fields)) << request << " has sent " << Join(form, " ");
        used.insert(form.begin(), form.end());
      }
      // No single form needs all the fields: the forms "a b" and "a c" together satisfy a row "a b
      // c".
      EXPECT_EQ(used, std::set(fields.begin(), fields.end())) << request;
      const std::string reply = stage.LastReplyTo(request);
      EXPECT_EQ(ShapeOf(reply), ShapeOf(row.at(2))) << request << " was answered with " << reply;
    }
  // forms[0] is read only when the expectation fails. An empty list can come only from a row
  // above, whose request is in `shown`, so it is not read then.
  for (const auto& [request, forms] : stage.sent)
    EXPECT_TRUE(shown.contains(request)) << "docs/server.md has no row for " << request << " " << Join(forms[0], " ")
                                         << ", which gets " << stage.LastReplyTo(request);
}

}  // namespace
}  // namespace play
