/*
 * Picks one character a day by walking round `roles` from the last one offered and skipping those
 * that are owned. The stored index, the new-day flag and the cooldown together make up the state,
 * and Begin is what changes them.
 */
#include "game/shop/packs/value_role.h"

#include <algorithm>

#include "game/profile/player_info.h"
#include "game/profile/save_together.h"
#include "game/shop/videos/watch_free_view_system.h"

namespace play {

namespace {

bool Owns(CharacterType type) { return PlayerInfo::Instance().IsUnlockCharacterType(type); }

bool IsNextDue() {
  const int index = ValueRole::BlackFiveIndex();
  return PlayerInfo::Instance().nextBlackFive() || index < 0 || index >= std::ssize(ValueRole::roles);
}

}  // namespace

bool ValueRole::IsOpen() {
  if (std::ranges::all_of(roles, Owns)) return false;
  // Before Begin the cooldown may have run out long ago, so a due offer counts as open whatever
  // the time says.
  return IsNextDue() || (timeLeft() > Duration() && !Owns(roles[offered()]));
}

void ValueRole::Begin() {
  if (!IsOpen() || !IsNextDue()) return;
  // Must come before the flag is cleared: after that, offered() returns the stored index, which is
  // still the previous character's.
  BlackFiveIndex.Set(static_cast<int>(offered()));
  PlayerInfo::Instance().nextBlackFive.Set(false);
  WatchFreeViewSystem::SetFreeTime(coolDown);
  SaveTogether();
}

std::size_t ValueRole::offered() {
  if (!IsNextDue()) return static_cast<std::size_t>(BlackFiveIndex());
  // With -1 stored, the search starts at 0. With 0 stored and the pirate owned, it passes 1 and
  // returns 2. If all are owned, it stops after one round.
  auto index = static_cast<std::size_t>(std::max(BlackFiveIndex(), -1) + 1);
  for (std::size_t tried = 0; tried < roles.size() && Owns(roles[index % roles.size()]); ++tried) ++index;
  return index % roles.size();
}

Duration ValueRole::timeLeft() { return WatchFreeViewSystem::TimeLeft(coolDown); }

}  // namespace play
