/*
 * Builds the URLs and forms of the server commands from one table. Url and Url_AES find the
 * command's row and join an origin from Hosts with the plain or the encoded path. Form expands the
 * row's field names and finds a value for each, from the caller or from the device, the SDK and
 * the server's time. Form_AES packs that result into JSON, which the SDK encodes. Signed forms
 * contain a stamp and a token that depend on ServeTimeUpdate, so the server's time should be known
 * before they are built.
 */
#include "game/net/network_connect.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "engine/content/json.h"
#include "engine/content/settings.h"
#include "engine/core/clock.h"
#include "engine/core/hash.h"
#include "engine/core/random.h"
#include "engine/core/text.h"
#include "engine/device/system_info.h"
#include "game/data/constants.h"
#include "game/net/hosts.h"
#include "game/net/serve_time_update.h"
#include "game/platform/tavro_sdk.h"
#include "game/profile/preference.h"
#include "game/startup/global_init.h"

namespace play {

namespace {

// Uid treats this stored word like an empty text, and replaces it with a new id.
constexpr std::string_view uidNotSet = "nil";
constexpr Preference deviceUid{"DeviceUid", ""};

// RankPlainHttp differs from Rank in more than the scheme: UrlOf also appends the test suffix to
// its URLs.
enum class Server { Rank, RankPlainHttp, Time };

struct Command {
  RequestCommand command;
  Server server;
  std::string_view path, encodedPath;  // if `encodedPath` is empty, encoded forms go to `path`, too
  std::string_view fields;             // in the order to send; "signed" stands for `signature`, "list" for `rankList`
};
constexpr std::string_view signature = "app_id user_id uuid stamp token";
constexpr std::string_view rankList = "rank_key rank_tag rank_type date";

using enum RequestCommand;
using enum Server;
// The field "uuid" is the device's id, which Form adds. "uid" is the user's id, which the caller passes.
// clang-format off
constexpr Command commands[] = {
    {GetServerTime,            Time, "/index/gettime",                 "",                                   ""},
    {GetUniqueUid,             Rank, "/User/myid",                     "/Gameuser/myid",                     "app_id uuid plat plat_id version"},
    {UploadStringData,         Rank, "/Appdata/commit",                "/Gameappdata/commit",                "signed rk rv version expire"},
    {UploadJsonData,           Rank, "/Appdata/hcommit",               "/Gameappdata/hcommit",               "signed rk json version expire"},
    {GetStringData,            Rank, "/Appdata/get",                   "/Gameappdata/get",                   "signed rk version"},
    {GetJsonData,              Rank, "/Appdata/hget",                  "/Gameappdata/hget",                  "signed rk sk version"},
    {GetAllInnerJsonData,      Rank, "/Appdata/hgetall",               "/Gameappdata/hgetall",               "signed rk version"},
    {UploadScoreFixedLength,   Rank, "/Appdata/setFixedLenRank",       "/Gameappdata/setFixedLenRank",       "signed list score max_len version"},
    {UploadScoreExpire,        Rank, "/Appdata/setRankList",           "/Gameappdata/setRankList",           "signed list score version"},
    {GetRankListByUserRankID,  Rank, "/Appdata/getRankRange",          "/Gameappdata/getRankRange",          "signed list start end order version"},
    {GetRankList,              Rank, "/Appdata/getRankList",           "/Gameappdata/getRankList",           "signed list order num version"},
    {GetUserScore,             Rank, "/Appdata/getScore",              "/Gameappdata/getScore",              "signed list version"},
    {GetUserRankIdx,           Rank, "/Appdata/getLevel",              "/Gameappdata/getLevel",              "signed list version"},
    {UploadFile,               Rank, "/Upload",                        "/Upload/file",                       "signed file_name expire version"},
    {GetFileUrl,               Rank, "/Upload/getFile",                "/Upload/getGameFile",                "signed file_name version"},
    {GetFriendRankList,        Rank, "/Appdata/getFriendsRank",        "/Gameappdata/getFriendsRank",        "signed list order fb_id plat version"},
    {DeleteUserInRank,         Rank, "/Appdata/deleteRankUser",        "/Gameappdata/deleteRankUser",        "signed list version"},
    {GetRankListWithScore,     Rank, "/Appdata/getRankList_withScore", "/Gameappdata/getRankList_withScore", "signed list num start_score end_score order version"},
    {GetCampaignInfo,          RankPlainHttp, "/api/campaign/getCampaignInfo",          "", "appid lid"},
    {PullGroupCometeData,      RankPlainHttp, "/api/Groupcompete/pullGroupCompeteData", "", "appid uid"},
    {PushGroupCometeData,      RankPlainHttp, "/api/Groupcompete/pushGroupCompeteData", "", "appid uid level score uinfo"},
    {GetGroupScore,            RankPlainHttp, "/api/Groupcompete/getGroupCompeteScore", "", "appid uid"},
    {GetFriendsFromGroup,      RankPlainHttp, "/api/Groupcompete/getFriendsRank",       "", "appid fb_id plat"},
    {GetBattlePassInfo,        RankPlainHttp, "/api/battlepass/getInfo",                "", "appid version"},
    {PullScoringChallengeData, RankPlainHttp, "/api/Challengecompete/pullData",         "", "appid uid level"},
    {PushScoringChallengeData, RankPlainHttp, "/api/Challengecompete/pushData",         "", "appid uid score uinfo"},
    {GetScoringChallengeScore, RankPlainHttp, "/api/Challengecompete/getScore",         "", "appid uid"},
    {GetPromotionGameInfo,     Rank, "/api/promotion/getPromotionGameInfo", "/Gameappdata/promotion/getPromotionGameInfo", "appid"},
};
// clang-format on

const Command& Find(RequestCommand command) {
  // GetCountryCode is the one command without a row, and NetworkRequest handles it separately. A
  // new command that lacks a row would also end up here, and go to the rank server's bare origin
  // with an empty form. The row is static because Find returns a reference to it.
  static constexpr Command none{GetCountryCode, Rank, "", "", ""};
  const auto found = std::ranges::find(commands, command, &Command::command);
  return found == std::end(commands) ? none : *found;
}

std::string UrlOf(Server server, std::string_view path) {
  if (server == RankPlainHttp) return Hosts::RankPlainHttp().append(path) + NetworkConnect::TestSuffix();
  return (server == Time ? Hosts::Time() : Hosts::Rank()).append(path);
}

// Replaces the short words with the names they stand for and keeps the order. For example, "signed
// rk version" becomes app_id, user_id, uuid, stamp, token, rk, version.
std::vector<std::string> FieldNames(std::string_view fields) {
  std::vector<std::string> names;
  for (const std::string& word : Split(fields, ' '))
    for (std::string& name : Split(word == "signed" ? signature : word == "list" ? rankList : word, ' '))
      names.push_back(std::move(name));
  return names;
}

// Only a field that isn't in the list gives nullopt; an empty text counts as a value. If a name
// occurs twice, the first one is used.
std::optional<std::string> ValueFor(const FormFields& fields, std::string_view name) {
  const auto found = std::ranges::find(fields, name, &FormFields::value_type::first);
  return found == fields.end() ? std::nullopt : std::optional(found->second);
}

/// Returns the value to send in this field, or nullopt to leave the field out.
std::optional<std::string> FieldValue(std::string_view name, const FormFields& fields) {
  // From here to the version, a value that the caller passes under the same name is ignored. For
  // "expire" it is the other way round: the caller's value wins, and the constant is only the
  // default.
  if (name == "app_id" || name == "appid") return NetworkConnect::AppId();
  if (name == "uuid") return NetworkConnect::Uid();
  if (name == "stamp") return NetworkConnect::Stamp();
  if (name == "token") return NetworkConnect::Token(ValueFor(fields, "user_id").value_or(""));
  if (name == "version") return NetworkConnect::Version();
  if (name == "expire") return ValueFor(fields, name).value_or("25290000");

  const std::optional<std::string> value = ValueFor(fields, name);
  // A missing field is left out here, before the limits below, which apply only to values that the
  // caller did pass.
  if (!value) return {};
  // A text that isn't a number counts as 0. A "num" like that is then raised to 1 and sent, while
  // a "max_len" is left out.
  const int number = ParseInt(*value).value_or(0);
  // 100 rows and a length of 1000 are the server's defaults, so they aren't sent.
  if (name == "num") return number == 100 ? std::nullopt : std::optional(ToString(std::clamp(number, 1, 1000)));
  // A length of 8000 is sent as 5000, and 300 stays 300. Zero, negative numbers and 1000 leave the
  // field out.
  if (name == "max_len")
    return number <= 0 || number == 1000 ? std::nullopt : std::optional(ToString(std::min(number, 5000)));
  // The upper score is sent only if it is above the lower one: with a start_score of 50, an
  // end_score of 50 is left out and 51 is sent. A missing start_score counts as 0.
  if (name == "end_score" && number <= ParseInt(ValueFor(fields, "start_score").value_or("")).value_or(0)) return {};
  return value;
}

}  // namespace

// ---- URLs

std::string NetworkConnect::Url(RequestCommand command) { return UrlOf(Find(command).server, Find(command).path); }

std::string NetworkConnect::Url_AES(RequestCommand command) { return UrlOf(Find(command).server, Path(command)); }

// The view points into constant data, so it stays valid after the call.
std::string_view NetworkConnect::Path(RequestCommand command) {
  const Command& row = Find(command);
  return row.encodedPath.empty() ? row.path : row.encodedPath;
}

// Without a GlobalInit the suffix is empty, so URLs can be built before that object exists.
std::string NetworkConnect::TestSuffix() { return GlobalInit::Instance() ? GlobalInit::Instance()->teststring : ""; }

// ---- forms

FormFields NetworkConnect::Form(RequestCommand command, const FormFields& fields) {
  // The loop follows the row's names, not the caller's fields. This fixes the order, and drops
  // whatever the row doesn't name: a "score" passed for GetStringData isn't sent.
  FormFields form;
  for (const std::string& name : FieldNames(Find(command).fields))
    if (std::optional<std::string> value = FieldValue(name, fields)) form.emplace_back(name, std::move(*value));
  return form;
}

FormFields NetworkConnect::Form_AES(RequestCommand command, const FormFields& fields) {
  FormFields outer{{"app_id", AppId()}, {"debug", "1"}, {"version", Version()}};
  Json inner = Json::object();
  for (const auto& [name, value] : Form(command, fields)) {
    // The user's id goes into both forms, as a plain field outside and again within the encoded
    // JSON. The app id is only outside, where the list above has already put it.
    if (name == "user_id") outer.emplace_back(name, value);
    // By default, nlohmann's library throws when it writes a text that isn't valid UTF-8, so each
    // value is converted before it goes in.
    if (name != "app_id") inner[name] = ToValidUtf8(value);
  }
  inner["v_api"] = "2";
  outer.emplace_back("ciphertext", TavroSdk::Instance().EncodeParams(ToJsonText(inner)));
  return outer;
}

// ---- who sends the request

std::string NetworkConnect::Uid() {
  // A stored id wins even if the device reports another one by now. This keeps the player's uid
  // the same from one call to the next.
  if (const std::string stored = deviceUid(); !stored.empty() && stored != uidNotSet) return stored;
  const std::string& id = systemInfo->deviceId;
  // An id made from the clock and a random number can't be worked out a second time, so it has to
  // be stored at once. A real device id is stored in lower case.
  deviceUid.Set(id.empty() ? Format("uid{0}{1}", clock.local().ticks(), random.From(1).UpTo(998)) : ToLower(id));
  return deviceUid();
}

std::string NetworkConnect::AppId() { return TavroSdk::Instance().GetConfig(TavroSdk::CONFIG_KEY_APP_ID); }
std::string NetworkConnect::Version() { return TavroSdk::Instance().GetConfig(TavroSdk::CONFIG_KEY_VERSION_CODE); }
std::string NetworkConnect::Stamp() { return ToString(ServeTimeUpdate::Instance().ServerTime()); }

std::string NetworkConnect::Token(std::string_view userId) {
  // The parts and their order determine the hash, so neither can change on this side alone. Signed
  // forms send these parts as fields of their own, except for the word from the settings.
  return Md5Hex(std::string(userId) + Setting("tokenWord") + AppId() + Uid() + Stamp());
}

std::string NetworkConnect::GetRankTag(std::string_view rankKey) {
  return rankKey == Constants::serverVIPRankTag ? "2" : "1";
}

}  // namespace play
