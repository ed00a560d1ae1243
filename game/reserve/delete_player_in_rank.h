#pragma once

#include <string>

#include "engine/core/component.h"

namespace play {

/// A tool for maintenance, in no scene of the game: takes one user off one rank list, and logs the reply.
class DeletePlayerInRank : public Component {
 public:
  COMPONENT(DeletePlayerInRank, userId, rankKey)
  ACTIONS(DeletePlayerInRank, Delete)
  std::string userId;
  std::string rankKey;  // "allrank" or "viprank"

  void Delete();
};

}  // namespace play
