#pragma once

namespace play {

/// Stores the clock's time from one start to the next. A tablet whose battery was empty shows 1970, or the year in
/// which it was made, until it finds a network. Until then, the game's clock continues from the stored time
/// (`Clock::earliest`). Otherwise a new day would begin at once, and the player would lose today's progress.
struct ClockMemory {
  static void Load();  // when the game starts, before any code needs the date
  static void Save();  // whenever the preferences are written, so that no time in them is later than this one
};

}  // namespace play
