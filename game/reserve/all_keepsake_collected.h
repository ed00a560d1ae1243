#pragma once

#include "game/run/keepsake.h"

namespace play {

/// The condition for the last keepsake of a city: the player has all its others. Never met, as no keepsake can be won
/// yet.
struct AllKeepsakeCollected : ICondition {
  std::string city;
  RECORD(AllKeepsakeCollected, city)
  bool IfMeet() const override { return false; }
};

}  // namespace play
