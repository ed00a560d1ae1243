#include "game/net/serve_time_update.h"

#include <algorithm>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/core/the_one.h"
#include "engine/core/weak_callback.h"
#include "game/data/date_manager.h"
#include "game/net/network_request.h"
#include "game/net/second_manager.h"
#include "game/net/server_manager.h"
#include "game/profile/new_day.h"

namespace play {

DEFINE(ServeTimeUpdate)

namespace {

/// Asks at once when the device's UTC day changes, because the next check may be 50 minutes away, or even more.
const Subscription newDay(NewDay::utc, [] {
  ServeTimeUpdate& server = ServeTimeUpdate::Instance();
  if (server.ServerTimeValid() && server.ServerDateTime().midnight() < clock.utc().midnight())
    server.RequestServerTime();
});

}  // namespace

ServeTimeUpdate& ServeTimeUpdate::Instance() { return PersistentInstance<ServeTimeUpdate>(); }

void ServeTimeUpdate::RequestServerTime() {
  requestPending_ = true;
  NetworkRequest::Request_AES_GET(RequestCommand::GetServerTime,
                                  WeakCallback(this, &ServeTimeUpdate::GetServerTimeListener));
}

void ServeTimeUpdate::GetServerTimeListener(const ReplyText& text) {
  LogInfo("GetServerTimeListener:" + text.value_or(""));
  requestPending_ = false;
  backOff_.SetAnswered(text.has_value());
  const std::optional<DateTime> answer = DateManager::ParseTimeStamp(text.value_or(""));
  if (text && !answer) LogUnusable("/index/gettime", "it isn't a whole number of seconds");
  if (!answer || answer->unixSeconds() <= serverTime_) return;
  serverTime_ = answer->unixSeconds();
  time_ = clock.realTime;
  deviceTime_ = clock.utc();
  backOff_.TripleInterval();
  if (!userDataWaits_) return;
  const SecondManager& login = SecondManager::Instance();
  ServerManager::Instance().RequestUserInformation(login.platType, login.userId());
}

void ServeTimeUpdate::Step() {
  if (backOff_.NetworkIsBack()) return RequestServerTime();
  if (!backOff_.Step()) return;
  if (requestPending_)
    requestPending_ = false;  // stops waiting, so that the next check may ask again; a late reply still counts
  else if (CheckForNewCalc()) RequestServerTime();
}

bool ServeTimeUpdate::CheckForNewCalc() const {
  constexpr double firstRetry = 60;
  return time_ + (ServerTimeValid() ? DateManager::CalcDeltaTime(ServerDateTime()) : firstRetry) < clock.realTime;
}

DateTime ServeTimeUpdate::Now() const {
  return ServerTimeValid() ? ServerDateTime() + Duration::Seconds(clock.realTime - time_) : clock.utc();
}

/// The device's clock gives a later time than Now() only if it was set ahead since the answer.
DateTime ServeTimeUpdate::LatestNow() const {
  return ServerTimeValid() ? std::max(Now(), ServerDateTime() + (clock.utc() - deviceTime_)) : clock.utc();
}

std::string ServeTimeUpdate::Date() const {
  return ServerTimeValid() ? DateManager::CalcWeekRankString(ServerDateTime()) : "";
}

bool ServeTimeUpdate::ChechCanRequestDatas() {
  userDataWaits_ = !ServerTimeValid();
  return ServerTimeValid();
}

}  // namespace play
