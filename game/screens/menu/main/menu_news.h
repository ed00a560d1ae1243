#pragma once

namespace play {

/// The news that waits for the player on the main menu, for the marks on the result's home button.
struct MenuNews {
  static int Count();
  static bool HasDockNews();  // something can be collected at the dock
};

}  // namespace play
