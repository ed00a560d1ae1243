#pragma once

namespace play {

/// The player's mail. There is none yet.
struct EmailManager {
  static bool Check() { return false; }  // something in it waits to be taken
};

}  // namespace play
