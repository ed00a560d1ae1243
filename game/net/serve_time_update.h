#pragma once

#include <optional>

#include "engine/core/clock.h"
#include "engine/core/global.h"

namespace play {

/// The server's time, which no player can set. There is none until the server has answered.
struct ServeTimeUpdate {
  std::optional<DateTime> atAnswer;  // what it said
  double answeredAt = 0;             // real time

  void RequestServerTime() {}  // asks for it anew

  bool ServerTimeValid() const { return atAnswer.has_value(); }
  DateTime ServerDateTime() const { return atAnswer.value() + Span::Seconds(clock.realTime - answeredAt); }
};

inline Global<ServeTimeUpdate> serveTime;

}  // namespace play
