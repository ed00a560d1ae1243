#pragma once

namespace play {

/// The coins of a run wait for the screen that counts them in the file that also has the player's balance. If the
/// program ends before that, the next start adds them.
struct RunCoins {
  static constexpr int factor = 2;  // each counts so often in the end

  static void Keep();               // all that the run has brought so far, in place of what it had when last kept
  static int Claim(int extra = 0);  // adds what waits and so much more to the balance; how much that was
  static int WithBonus(int coins);  // what the run's coins are worth in the end
};

}  // namespace play
