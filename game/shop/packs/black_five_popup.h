#pragma once

#include <vector>

#include "game/data/character_type.h"

namespace play {

/// Offers one character after another: "ValueRolePopup". Which ones is not chosen yet.
struct BlackFivePopup {
  static const std::vector<CharacterType>& roles() {
    static const std::vector<CharacterType> all;
    return all;
  }
};

}  // namespace play
