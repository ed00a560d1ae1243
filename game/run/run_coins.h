#pragma once

namespace play {

/// The coins of a run are stored in the player's profile until the result screen adds them to the balance. If the
/// program ends before that, the next start adds them.
struct RunCoins {
  static constexpr int factor = 2;  // in the end, each coin of a run counts this many times

  static void Save();               // stores the run's coins so far; replaces what the last call has stored
  static int Claim(int extra = 0);  // adds the stored coins and `extra` to the balance; returns the sum
  static int WithBonus(int coins);  // what this many coins of a run are worth in the end
};

}  // namespace play
