/*
 * Compares today's date in three calendars with the date each had at its last check, and counts
 * every difference as a new day. The local and UTC dates are stored before their announcements, so
 * a listener that calls Check again doesn't start the same day twice. Check saves once, after all
 * listeners have run.
 */
#include "game/profile/new_day.h"

#include "engine/core/clock.h"
#include "engine/core/text.h"
#include "game/net/serve_time_update.h"
#include "game/profile/player_info.h"
#include "game/profile/save_together.h"

namespace play {

namespace {

constexpr Preference localDay{"IS_TODYA", ""};  // the year and the day of the year
Global<DateTime> lastServerDay;  // at the last check; after a start, the first answer doesn't begin a new day

void CheckUtc() {
  PlayerInfo& player = PlayerInfo::Instance();
  const DateTime today = clock.utc().midnight();
  if ((today - player.gameOverFullAdDate()).days() == 0) return;
  player.gameOverFullAdDate.Set(today);
  ++*NewDay::dayCount;
  NewDay::utc();
}

void CheckServer() {
  const ServeTimeUpdate& server = ServeTimeUpdate::Instance();
  if (!server.ServerTimeValid()) return;
  // The exchange remembers today even when nothing is counted, so the first valid answer becomes
  // the basis for later checks.
  const DateTime today = server.ServerDateTime().midnight(), before = std::exchange(*lastServerDay, today);
  if (before != today && before != DateTime()) ++*NewDay::dayCount;
}

}  // namespace

void NewDay::Check() {
  const int before = *dayCount;
  CheckLocal();
  CheckUtc();
  CheckServer();
  if (*dayCount != before) SaveTogether();
}

void NewDay::CheckLocal() {
  const std::string today = ToString(clock.local().year()) + ToString(clock.local().dayOfYear());
  if (localDay() == today) return;
  localDay.Set(today);
  ++*dayCount;
  local();
}

bool NewDay::ServersDayIsKnown() { return ServeTimeUpdate::Instance().ServerTimeValid(); }

}  // namespace play
