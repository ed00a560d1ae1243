/*
 * Compares the network's state with that of the previous call, so that a regained connection is
 * reported once.
 */
#include "game/net/back_off.h"

#include "engine/device/system_info.h"
#include "game/startup/global_init.h"

namespace play {

bool BackOff::NetworkIsBack() {
  const bool hadNetwork = std::exchange(hasNetwork_, systemInfo->NetworkReachable());
  if (hasNetwork_ && !hadNetwork) {
    // Only a regained network shortens the interval; an answer elsewhere restarts the wait at its
    // current length.
    ResetInterval();
  } else {
    const GlobalInit* init = GlobalInit::Instance();
    if (!unanswered_ || !init || !init->internetReachability) return false;
  }
  unanswered_ = false;
  RestartWait();
  return true;
}

}  // namespace play
