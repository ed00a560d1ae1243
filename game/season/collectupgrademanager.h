#pragma once

#include <optional>
#include <string>

#include "engine/core/global.h"

namespace play {

/// The campaigns that collect tokens for a character. They come from the server.
struct CollectUpgradeManager {
  static CollectUpgradeManager& Instance();

  std::optional<std::string> activeRolePack;       // the title of the one that is running
  int GetTokens(const std::string& title) const;
  void AddToActiveRolePack(int tokens);            // nothing when there is none
};

}  // namespace play
