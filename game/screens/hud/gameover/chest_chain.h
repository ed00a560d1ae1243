#pragma once

#include <string_view>

namespace play {

/// What the result of a run brings after its celebrations, one popup after another: the chests of the run, the one for
/// the day's word, the one for the week's collection, perhaps an offer. In the end the result counts up.
struct ChestChain {
  static void OpenFirstChest();  // or counts up, when none waits
  static void GoOnAfter(std::string_view closedPopup);
  static void OpenOwedRunChests();  // on the menu, if the game was killed before their turn
};

}  // namespace play
