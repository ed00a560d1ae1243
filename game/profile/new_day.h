#pragma once

#include "engine/core/announcement.h"
#include "engine/core/global.h"

namespace play {

/// A day begins here, whether the program starts or has lived through the night. There are three calendars; what a
/// feature does on a new day of one of them hangs on its announcement, in the feature's own .cpp:
///   const Hears newDay(NewDay::utc, [] { PlayerInfo::Instance().gameOverFullAdCount.Set(0); });
/// What has an end of its own, such as the day's challenge, keeps that and is asked when it is shown.
struct NewDay {
  static constinit inline Announcement<> local;  // the player's
  static constinit inline Announcement<> utc;    // the device's

  /// Looks at all calendars. The menu, the hub and each popup that shows something of a day ask when they are shown,
  /// gain the focus, or the game comes back to them; nobody asks in a moving run. A calendar that was set back has a
  /// new day, too.
  static void Check();
  /// Only at the player's; a start asks before it counts itself.
  static void CheckLocal();
  static bool ServersDayIsKnown();  // it has answered since the program started

  static inline Global<int> begun;  // days of any calendar, since the program started; the server's among them
};

}  // namespace play
