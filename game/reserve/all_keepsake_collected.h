#pragma once

#include "game/run/keepsake.h"

namespace play {

/// The condition of the keepsake that crowns those of a city.
struct AllKeepsakeCollected : ICondition {
  std::string city;
  RECORD(AllKeepsakeCollected, city)
  bool IfMeet() const override { return false; }
};

}  // namespace play
