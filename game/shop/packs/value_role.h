#pragma once

#include <array>

#include "engine/core/date_time.h"
#include "game/data/character_type.h"
#include "game/profile/remembered.h"

namespace play {

/// The offer of campaign "002": each day the next character that the player lacks, for three hours from when he first
/// sees it.
struct ValueRole {
  static constexpr std::array roles{CharacterType::magician, CharacterType::pirate, CharacterType::milkmaid};
  static constexpr Remembered BlackFiveIndex{"BlackFiveIndex", -1};  // in `roles`; a new campaign sets -1
  static constexpr std::string_view coolDown = "BlackFiveCoolTime";  // of WatchFreeViewSystem

  static bool IsOpen();          // somebody is on offer, or would be after Begin
  static void Begin();           // the player sees the offer: on a new day it moves on, and its hours start
  static std::size_t offered();  // the position in `roles`
  static Span timeLeft();
};

}  // namespace play
