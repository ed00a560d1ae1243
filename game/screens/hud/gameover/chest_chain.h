#pragma once

#include <string_view>

namespace play {

/// What the result of a run brings after its celebrations, one popup after another: the chests of the run, the one for
/// the day's word, the one for the week's collection, perhaps an offer. In the end the result counts up.
struct ChestChain {
  static void OpenFirstChest();  // or counts up, when none waits
  static void GoOnAfter(std::string_view closedPopup);

  // The chests of a run are the player's from its end on. If the program ends before their turn, the menu opens them.
  static void KeepRunChests();
  static void OpenOwedRunChests();
};

}  // namespace play
