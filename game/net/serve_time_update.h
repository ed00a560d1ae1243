#pragma once

#include <cstdint>
#include <string>

#include "engine/core/component.h"
#include "engine/core/date_time.h"
#include "game/net/back_off.h"
#include "game/net/reply.h"

namespace play {

/// The server's time, which no player can change. It is requested at the start, after each midnight of the server, when
/// the network is back, and by RequestServerTime(). Most functions return the time of the last answer, which never goes
/// back; only Now() and LatestNow() continue between answers.
class ServeTimeUpdate : public Component {
 public:
  COMPONENT(ServeTimeUpdate)
  static ServeTimeUpdate& Instance();

  void RequestServerTime();
  void GetServerTimeListener(const ReplyText& text);

  bool ServerTimeValid() const { return serverTime_ != -1; }
  std::int64_t ServerTime() const { return serverTime_; }  // Unix seconds; -1 until the first answer
  DateTime ServerDateTime() const { return DateTime::FromUnixSeconds(serverTime_); }
  DateTime Now() const;        // the device's time until there is an answer
  DateTime LatestNow() const;  // later than Now() if the device's clock was set ahead since the answer
  std::string Date() const;    // the week, such as "203001", for the weekly rankings; empty before the first answer
  double time() const { return time_; }               // the real time at which the answer arrived
  bool IsActive() const { return !requestPending_; }  // no request is waiting for its reply
  bool CheckForNewCalc() const;  // the server's midnight has passed, or the first answer is overdue

  /// Whether there is a server time. If not, the user's data is requested as soon as the time arrives.
  bool ChechCanRequestDatas();

  void Started() override { RequestServerTime(); }
  void Step() override;

 private:
  std::int64_t serverTime_ = -1;
  double time_ = -1;
  DateTime deviceTime_;  // the device's clock when the answer arrived
  BackOff backOff_{60};
  bool requestPending_ = true;
  bool userDataWaits_ = false;  // the user's data is requested when the answer arrives
};

}  // namespace play
