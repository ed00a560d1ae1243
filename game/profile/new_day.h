#pragma once

#include "engine/core/announcement.h"
#include "engine/core/global.h"

namespace play {

/// Begins a new day, whether the program has just started or has been running since yesterday. There are three
/// calendars: the player's, the device's and the server's. A feature that changes with the day listens to one of the
/// announcements, in its own .cpp:
///   const Subscription newDay(NewDay::utc, [] { PlayerInfo::Instance().gameOverFullAdCount.Set(0); });
/// A feature with an end date of its own, such as the daily challenge, stores that date, and checks it whenever the
/// feature is shown.
struct NewDay {
  static constinit inline Announcement<> local;  // a new day in the player's time zone
  static constinit inline Announcement<> utc;    // a new day in UTC, by the device's clock

  /// Checks all three calendars. The menu, the hub and each popup that shows something daily call this when they are
  /// shown, when they gain the focus, and when the player returns to the game. A moving run never does. If a calendar
  /// was set back, that counts as a new day, too.
  static void Check();
  /// Checks only the player's calendar. The game does this when it starts, before it counts that start.
  static void CheckLocal();
  static bool ServersDayIsKnown();  // the server has answered since the program started

  static inline Global<int> dayCount;  // how many days have begun in any of the calendars since the program started
};

}  // namespace play
