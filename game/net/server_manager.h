#pragma once

#include <string>

namespace play {

/// The player's values that the game's server keeps too. Offline nothing is sent.
struct ServerManager {
  static ServerManager& Instance();
  void UploadPlayerLevel(const std::string& level);
};

}  // namespace play
