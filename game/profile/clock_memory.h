#pragma once

namespace play {

/// What the game knows of the time when it starts. A tablet whose battery was empty says 1970, or the year in which it
/// was made, until it finds a network. The game's clock then goes on from where it was (`Clock::earliest`): else a new
/// day would begin at once, and what the player has reached today would be gone.
struct ClockMemory {
  static void Recall();  // at the start, before anybody asks for the day
  static void Keep();    // whenever the preferences are written, so that no moment in them is later
};

}  // namespace play
