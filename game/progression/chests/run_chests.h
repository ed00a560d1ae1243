#pragma once

#include <cstddef>

namespace play {

/// The chests that were found in runs belong to the player from the end of the run on, even if the game is killed
/// before they are opened.
struct RunChests {
  static void Keep();  // those of this run; replaces what an earlier call has kept of it

  // They wait here until a popup opens them: TakeLast or TakeEarlier then says which chests that popup opens.
  static bool LastWaits();
  static void TakeLast();  // of the last run
  /// Runs before the last one. A new player may have several, since the menu opens no chest before the guide is over.
  static std::size_t EarlierRuns();
  static void TakeEarlier();  // of the first of them
};

}  // namespace play
