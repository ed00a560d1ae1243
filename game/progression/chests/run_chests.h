#pragma once

#include <cstddef>

namespace play {

/// The chests that the player has found in runs. They belong to the player from the end of the run, even if the game is
/// killed before they are opened.
struct RunChests {
  static void Save();  // saves this run's chests; call it again when the run has brought more

  // Chests wait here until a popup opens them. TakeLast or TakeEarlier then gives that popup the chests of one run.
  static bool LastRunHasChests();
  static void TakeLast();  // takes the last run's chests
  /// How many runs before the last one still have chests waiting. New players may have several, because the menu opens
  /// no chests during the introduction to the game.
  static std::size_t EarlierRunCount();
  static void TakeEarlier();  // takes the earliest run's chests
};

}  // namespace play
