/*
 * Answers the game's web requests from a table of paths, a few fixed GET paths and the picture
 * files. Answer() handles replays and remembers replies, HandleCall() turns exceptions into
 * replies, and AnswerPost() or AnswerGet() does the work. For a POST, the fields are unpacked and
 * the token checked before a handler runs inside a database transaction. The tables and the
 * database are shared by all requests, and are loaded when one first needs them.
 */
#include "standins/server/game_server.h"

#include <cstdio>

#include "engine/content/folder.h"
#include "engine/core/hash.h"
#include "engine/core/text.h"
#include "standins/server/handlers.h"

namespace play::standin {

namespace {

/// How a path expects its fields to be sent.
enum class Packing {
  Plain,    // with "appid"
  Signed,   // with "app_id" and a token
  Encoded,  // in "ciphertext"
  EncodedAndSigned,
};

struct Route {
  std::string_view path;
  Packing packing;
  Json (*handler)(const Request& request);
};

// Paths are compared exactly, and one without a row here gets a 404. The packing has to match what
// the game sends, or Unpack() refuses the request.
constexpr Route posts[] = {
    {"/Gameuser/myid", Packing::Encoded, SignIn},
    {"/Gameappdata/commit", Packing::EncodedAndSigned, WriteText},
    {"/Gameappdata/get", Packing::EncodedAndSigned, ReadTexts},
    {"/Gameappdata/hcommit", Packing::EncodedAndSigned, WriteDocument},
    {"/Gameappdata/hgetall", Packing::EncodedAndSigned, ReadDocuments},
    {"/Gameappdata/getRankList", Packing::EncodedAndSigned, TopList},
    {"/Gameappdata/getFriendsRank", Packing::EncodedAndSigned, FriendsList},
    {"/Gameappdata/getRankList_withScore", Packing::EncodedAndSigned, ListBetweenScores},
    {"/Appdata/deleteRankUser", Packing::Signed, RemoveFromList},
    {"/api/Groupcompete/pullGroupCompeteData", Packing::Plain, PullHonour},
    {"/api/Groupcompete/pushGroupCompeteData", Packing::Plain, PushHonour},
    {"/api/Groupcompete/getFriendsRank", Packing::Plain, HonourFriends},
    {"/api/Challengecompete/pullData", Packing::Plain, PullChallenge},
    {"/api/Challengecompete/pushData", Packing::Plain, PushChallenge},
    {"/api/battlepass/getInfo", Packing::Plain, PassSeason},
    {"/api/campaign/getCampaignInfo", Packing::Plain, Campaigns},
    {"/api/Email/getEmailInfo", Packing::Plain, PersonalMails},
    {"/api/Email/getMultiEmailInfo", Packing::Plain, MultiMails},
    {"/api/Email/delEmailInfo", Packing::Plain, DeletePersonalMail},
    {"/api/Email/delMultiEmailInfo", Packing::Plain, DeleteMultiMail},
    {"/api/Redcode/authRedCode", Packing::Plain, RedeemCode},
    {"/api/Response/addResponse", Packing::Plain, SaveFeedback},
    {"/api/Dot/OnEventVer", Packing::Plain, SaveStatistics},
};
constexpr std::string_view timePath = "/index/gettime", countryPath = "/json/", picturesPath = "/pictures/";

WebServer::Reply NotFound() { return {404, {}}; }

/// Returns the decoded fields, and throws Refusal if the token is wrong. A stamp may have any age, since the game
/// doesn't advance the server time that it sends.
Form Unpack(const Form& sent, Packing packing, const std::string& tokenWord) {
  const bool encoded = packing == Packing::Encoded || packing == Packing::EncodedAndSigned;
  const bool hasToken = packing == Packing::Signed || packing == Packing::EncodedAndSigned;
  const Form form = encoded ? sent.Decode() : sent;
  const std::string& app = form.Text(packing == Packing::Plain ? "appid" : "app_id");
  // The parts are joined without separators: user "7", word "w", app "3", uuid "u" and stamp "9"
  // are hashed as "7w3u9". In an encoded request, all fields but "app_id" come from inside
  // "ciphertext".
  if (hasToken &&
      form.Text("token") != Md5Hex(form.Text("user_id") + tokenWord + app + form.Text("uuid") + form.Text("stamp")))
    throw Refusal("the token is wrong");
  return form;
}

/// Reads only files that are in the list of all content, so a path can't lead out of the folder.
WebServer::Reply Picture(std::string_view path) {
  // Drops the leading slash, so "/pictures/a.png" becomes "pictures/a.png" below the tables'
  // folder.
  const std::string file = std::string(tablesFolder) + std::string(path.substr(1));
  if (!file.ends_with(".png") || std::ranges::count(AllContent(), file) == 0) return NotFound();
  const Bytes bytes = ReadContent(file);
  return {200, {reinterpret_cast<const char*>(bytes.data()), bytes.size()}, true};
}

}  // namespace

struct GameServer::State {
  Tables tables;
  Database database;
};

// The callback keeps `this`, so the server has to stay at the same address while `web_` can call
// it.
GameServer::GameServer(Setup setup)
    : setup_(std::move(setup)), web_([this](const WebServer::Call& call) { return Answer(call); }) {}

GameServer::~GameServer() = default;

GameServer::State& GameServer::state() {
  // If reading the tables or opening the database throws, `state_` stays empty, and the next
  // request that needs it tries again.
  if (!state_) state_ = std::make_unique<State>(State{Tables::Read(), Database(setup_.databaseFile)});
  return *state_;
}

WebServer::Reply GameServer::Answer(const WebServer::Call& call) {
  const bool isReplay = call.path.starts_with(replayPrefix);
  const std::string path = isReplay ? call.path.substr(std::string_view(replayPrefix).size()) : call.path;
  // A replay returns the stored reply without running the handler, so it writes nothing. The
  // fields aren't compared: the last reply for the path counts, whoever asked. Without a stored
  // reply, the call is handled as a normal one.
  if (const auto last = lastReplies_.find(path); isReplay && last != lastReplies_.end()) return last->second;
  const WebServer::Reply reply = HandleCall({call.post, path, call.fields});
  // Errors and refusals are remembered too, so they can be replayed like any other reply.
  if (!reply.picture) lastReplies_[path] = reply;
  return reply;
}

WebServer::Reply GameServer::HandleCall(const WebServer::Call& call) {
  try {
    // Refusal is caught before std::exception, its base class; in the other order, a refusal would
    // become a 500 without its message.
    return call.post ? AnswerPost(call) : AnswerGet(call.path);
  } catch (const Refusal& refusal) {
    return {200, Json{{"status", 0}, {"msg", refusal.what()}}.dump()};
  } catch (const std::exception& error) {
    std::fprintf(stderr, "The server's stand-in has failed: %s\n", error.what());  // only the main thread may log
    return {500, {}};
  }
}

WebServer::Reply GameServer::AnswerGet(const std::string& path) {
  // The time is answered without state(), so it needs neither the tables nor the database.
  if (path == timePath) return {200, ToString(now_.load())};
  if (path == countryPath) return {200, Json{{"countryCode", state().tables.country}}.dump()};
  if (path.starts_with(picturesPath)) return Picture(path);
  return NotFound();
}

WebServer::Reply GameServer::AnswerPost(const WebServer::Call& call) {
  const Route* route = std::ranges::find(posts, call.path, &Route::path);
  if (route == std::end(posts)) return NotFound();
  // Unpacking comes before state(), so a request with a wrong token is refused without touching
  // the database.
  const Form form = Unpack(Form(call.fields), route->packing, setup_.tokenWord);
  auto& [tables, database] = state();
  // If the handler throws, the transaction's destructor undoes its writes before HandleCall()
  // builds the reply. Commit() comes before the reply is returned, so success is reported only for
  // stored data.
  Database::Transaction transaction(database);
  const Json reply = route->handler({form, now_, database, tables, setup_.origin.empty() ? address() : setup_.origin});
  transaction.Commit();
  return {200, reply.dump()};
}

bool GameServer::PathEndsWith(std::string_view path, std::string_view end) {
  if (path.ends_with('/')) path.remove_suffix(1);
  if (end.ends_with('/')) end.remove_suffix(1);
  // The added slash makes only whole parts of a path match: "/Gameuser/myid" ends with "myid", but
  // not with "id". One slash at the end of either text is ignored, so "json" matches "/json/".
  return path.ends_with(end.starts_with('/') ? std::string(end) : "/" + std::string(end));
}

bool GameServer::HasPathEndingWith(std::string_view end) {
  // Any name with ".png" counts, whether or not Picture() would find the file.
  return end.ends_with(".png") || PathEndsWith(timePath, end) || PathEndsWith(countryPath, end) ||
         std::ranges::any_of(posts, [&](const Route& route) { return PathEndsWith(route.path, end); });
}

}  // namespace play::standin
