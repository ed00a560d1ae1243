#pragma once

namespace play {

/// The coins of a run belong to the player from its end on, whatever becomes of the program and of the screen that
/// counts them. Until they are claimed they wait in the file that also has his balance.
struct RunCoins {
  static void Keep();               // once for each run, however often it is called
  static int Claim(int extra = 0);  // adds what waits and so much more to the balance; how much that was
  static int WithBonus(int coins);  // what the run's coins are worth in the end
};

}  // namespace play
