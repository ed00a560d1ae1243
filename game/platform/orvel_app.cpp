/*
 * Sends analytics events to the SDK and posts requests for mail, gift codes and feedback to the
 * rank host. The Statistics3 overloads share `analytics`: its flag can silence them, and its
 * `lastData` carries the data of one call over to a later one. They meet in Track, which also
 * writes the log. The server requests go through Post, which adds the fields they have in common,
 * and hand their reply to the caller's listener.
 */
#include "game/platform/orvel_app.h"

#include "engine/core/log.h"
#include "engine/core/text.h"
#include "game/net/hosts.h"
#include "game/net/network_request.h"
#include "game/net/second_manager.h"
#include "game/net/server_manager.h"
#include "game/platform/tavro_sdk.h"
#include "game/startup/global_init.h"

namespace play {

namespace {

// `logged` is only for the log; the SDK gets `data`. The log line is left out only if a GlobalInit
// exists and its flag is set, so events before that object exists are logged.
void Track(std::string_view category, std::string_view data, const std::string& logged) {
  TavroSdk::Instance().trackEventToOrvel(category, data);
  const GlobalInit* init = GlobalInit::Instance();
  if (!init || !init->CloseDebug_Statistics3) LogInfo(Format("新打点..........{0}{1}", category, logged));
}

// Puts "appid" and "uid" in front of the caller's own fields. The caller chooses the id: the mail
// requests pass the login's user id, the others NetworkConnect::Uid().
void Post(const std::string& path, const std::string& uid, FormFields fields, ReplyCallback listener) {
  fields.insert(fields.begin(), {{"appid", NetworkConnect::AppId()}, {"uid", uid}});
  OrvelHttpHelper::MakeRequest(Hosts::Rank() + path, std::move(listener), std::move(fields));
}

std::string UserId() { return SecondManager::Instance().userId(); }

}  // namespace

// ---- analytics

void OrvelApp::Statistics3(StatisticsEventOne category, std::string_view label, int number) {
  // Returning here also leaves `lastData` unchanged, so the overload without data can't later send
  // something from a silenced call.
  if (analytics->Statistics3Close) return;
  // For example, the label "shop" and the number 3 become "shop,3".
  analytics->lastData = Format("{0},{1}", label, number);
  Track(ToString(category), analytics->lastData, Format("............{0}...........{1}", label, number));
}

void OrvelApp::Statistics3(StatisticsEventOne category, std::string_view data) {
  if (analytics->Statistics3Close) return;
  std::vector<std::string> parts = Split(data, ',');
  // Makes sure that two parts exist for the log: "shop" alone gives "shop" and an empty text. The
  // SDK still gets `data` uncut, and `lastData` isn't touched.
  parts.resize(2);
  Track(ToString(category), data, Format("............{0}...........{1}", parts[0], parts[1]));
}

// Repeats the data of the last call with label and number under another category. If there was
// none, the data is empty.
void OrvelApp::Statistics3(StatisticsEventOne category) {
  if (!analytics->Statistics3Close)
    Track(ToString(category), analytics->lastData, "............" + analytics->lastData);
}

void OrvelApp::Statistics3(std::string_view category) {
  if (!analytics->Statistics3Close) Track(category, "", "一级");
}

// ---- requests to the server

void OrvelApp::Email(int lid, ReplyCallback listener) {
  // TestSuffix() is added to the path here, in DeleteEmail and in Recode; the other requests use
  // fixed paths.
  Post("/api/Email/getEmailInfo" + NetworkConnect::TestSuffix(), UserId(),
       {{"lid", ToString(lid)}, {"version", TavroSdk::Instance().GetConfig(TavroSdk::CONFIG_KEY_VERSION_NAME)}},
       std::move(listener));
}

void OrvelApp::MultiEmail(int lid, ReplyCallback listener) {
  Post("/api/Email/getMultiEmailInfo", UserId(), {{"lid", ToString(lid)}}, std::move(listener));
}

void OrvelApp::DeleteEmail(const std::string& id, ReplyCallback listener) {
  Post("/api/Email/delEmailInfo" + NetworkConnect::TestSuffix(), UserId(), {{"id", id}}, std::move(listener));
}

void OrvelApp::DeleteMultiEmail(const std::string& id, ReplyCallback listener) {
  Post("/api/Email/delMultiEmailInfo", UserId(), {{"id", id}}, std::move(listener));
}

// The server expects the code in a field named "redcode", unlike the parameter.
void OrvelApp::Recode(const std::string& recode, ReplyCallback listener) {
  Post("/api/Redcode/authRedCode" + NetworkConnect::TestSuffix(), NetworkConnect::Uid(), {{"redcode", recode}},
       std::move(listener));
}

void OrvelApp::AddResponse(const std::string& email, const std::string& response, ReplyCallback listener) {
  // The nickname may be the made-up name that GetPlayerName returns while the user's values don't
  // exist yet.
  Post("/api/Response/addResponse", NetworkConnect::Uid(),
       {{"nickname", ServerManager::Instance().GetPlayerName()},
        {"version", NetworkConnect::Version()},
        {"email", email},
        {"response", response}},
       std::move(listener));
}

void OrvelApp::Statistics(const std::string& event1, const std::string& event2, const std::string& event3, int number,
                          ReplyCallback listener) {
  FormFields fields{{"event1", ToValidUtf8(event1)}, {"event2", ToValidUtf8(event2)}, {"event3", ToValidUtf8(event3)}};
  // The order matters: empty events go first, then the list is cut to one, and only then are the
  // version and the count added, or they would be cut off too. With "", "shop" and "buy", only
  // event2 = "shop" remains.
  std::erase_if(fields, [](const auto& event) { return event.second.empty(); });
  // Without the check, resize would add a field with an empty name when all three events are
  // empty. Such a report still goes out, with just the version and the count.
  if (!fields.empty()) fields.resize(1);
  fields.emplace_back("version", NetworkConnect::Version());
  fields.emplace_back("num_count", ToString(number));
  Post("/api/Dot/OnEventVer", NetworkConnect::Uid(), std::move(fields), std::move(listener));
}

}  // namespace play
