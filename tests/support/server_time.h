#pragma once

#include "engine/core/text.h"
#include "game/net/serve_time_update.h"

namespace play {

/// As if the time host had answered with this moment. The server's time never goes back.
inline void SetServerTime(DateTime utc) { ServeTimeUpdate::Instance().GetServerTimeListener(Text(utc.unixSeconds())); }

}  // namespace play
