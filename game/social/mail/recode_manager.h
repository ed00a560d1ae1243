#pragma once

#include <string_view>

namespace play {

/// Gift codes. None can be redeemed yet, and the player is told so.
struct RecodeManager {
  static void SendRecode(std::string_view code);  // as it was typed
};

}  // namespace play
