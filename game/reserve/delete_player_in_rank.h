#pragma once

#include <string>

#include "engine/core/component.h"

namespace play {

/// A maintenance tool, which no scene of the game contains. It removes a user from a ranking list and logs the reply.
class DeletePlayerInRank : public Component {
 public:
  COMPONENT(DeletePlayerInRank, userId, rankKey)
  ACTIONS(DeletePlayerInRank, Delete)
  std::string userId;
  std::string rankKey;  // "allrank" or "viprank"

  void Delete();
};

}  // namespace play
