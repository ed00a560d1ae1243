#pragma once

namespace play {

/// What waits for the player on the main menu, for the badge on the way there.
struct MenuNews {
  static int Count();
  static bool LightATile();  // something can be collected at the dock
};

}  // namespace play
