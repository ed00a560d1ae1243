#pragma once

#include <cstdint>
#include <string>

#include "engine/core/component.h"
#include "engine/core/date_time.h"
#include "game/net/back_off.h"
#include "game/net/reply.h"

namespace play {

/// The server's time, which no player can set: its last answer, asked for at the start, after each of its midnights,
/// when the network is back, and on request. It never goes back. Only `Now` advances between answers.
class ServeTimeUpdate : public Component {
 public:
  COMPONENT(ServeTimeUpdate)
  static ServeTimeUpdate& Instance();

  void RequestServerTime();
  void GetServerTimeListener(const ReplyText& text);

  bool ServerTimeValid() const { return serverTime_ != -1; }
  std::int64_t ServerTime() const { return serverTime_; }  // Unix seconds; -1 until the first answer
  DateTime ServerDateTime() const { return DateTime::FromUnixSeconds(serverTime_); }
  DateTime Now() const;                  // by the device's clock until there is an answer
  DateTime LatestNow() const;            // later than Now if the phone may have slept since the answer
  std::string Date() const;              // its week, for the weekly rankings; empty until then
  double time() const { return time_; }  // the real time at which it arrived
  bool IsActive() const { return !asking_; }
  bool CheckForNewCalc() const;  // the server's next midnight has passed

  /// Whether there is a server time. If not, the user's data is requested when it arrives.
  bool ChechCanRequestDatas();

  void Started() override { RequestServerTime(); }
  void Step() override;

 private:
  std::int64_t serverTime_ = -1;
  double time_ = -1;
  DateTime devicesTime_;  // when it arrived
  BackOff checks_{60};
  bool asking_ = true;
  bool requestDatasAfter_ = false;
};

}  // namespace play
