#pragma once

#include "engine/core/text.h"
#include "game/net/serve_time_update.h"

namespace play {

/// Sets the server's time as if the server had just answered. This time never goes back.
inline void SetServerTime(DateTime utc) {
  ServeTimeUpdate::Instance().GetServerTimeListener(ToString(utc.unixSeconds()));
}

}  // namespace play
