#pragma once

#include <string_view>

namespace play {

/// The popups that follow the celebrations on a run's result, one after another: the run's chests, the chest for the
/// week's collection, the chest for the day's word, and perhaps an offer. If the run has no chests, the chest for the
/// word comes before the week's. Then the result counts up.
struct ChestChain {
  static void OpenFirstChest();  // if no chest is waiting, the result counts up
  static void GoOnAfter(std::string_view closedPopup);
  static void OpenOwedRunChests();  // on the menu: opens chests whose turn never came because the game was killed
};

}  // namespace play
