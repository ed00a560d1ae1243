#pragma once

#include <array>

#include "engine/core/date_time.h"
#include "game/data/character_type.h"
#include "game/profile/preference.h"

namespace play {

/// The offer of campaign "002": each day the next character that the player lacks. It lasts three hours from when the
/// menu first shows its button.
struct ValueRole {
  static constexpr std::array roles{CharacterType::magician, CharacterType::pirate, CharacterType::milkmaid};
  static constexpr Preference BlackFiveIndex{"BlackFiveIndex", -1};  // an index in `roles`; a new campaign sets -1
  static constexpr std::string_view coolDown = "BlackFiveCoolTime";  // its name in WatchFreeViewSystem

  static bool IsOpen();  // a character is on offer, or would be after Begin
  static void Begin();   // called while the offer is shown: on a new day, begins the next character's three hours
  static std::size_t offered();  // the character's index in `roles`
  static Duration timeLeft();
};

}  // namespace play
