#pragma once

namespace play {

/// The scores of others that the player passes during a run. There are none yet.
struct HighestScoreSystem {
  static void Request() {}           // asks the server for them
  static void End(int /*score*/) {}  // those below it are passed for good
};

}  // namespace play
