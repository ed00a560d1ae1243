/*
 * Keeps the shared cool-downs in one map by name. The functions that read or restart one go
 * through Find, and its null result gives them their answer for unknown names.
 */
#include "game/shop/videos/watch_free_view_system.h"

#include <map>

#include "engine/core/clock.h"
#include "engine/core/global.h"
#include "game/profile/timers.h"

namespace play {

namespace {

Global<std::map<std::string, TimeCoolDown, std::less<>>> coolDowns;

// The pointer holds until this name is removed, as other insertions don't move a map's entries.
TimeCoolDown* Find(std::string_view key) {
  const auto found = coolDowns->find(key);
  return found == coolDowns->end() ? nullptr : &found->second;
}

}  // namespace

void WatchFreeViewSystem::AddNewTime(std::string_view key, int seconds) {
  // An existing cool-down keeps its old length, even if the new one differs.
  coolDowns->try_emplace(std::string(key), std::string(key), seconds, false);
}

void WatchFreeViewSystem::RemoveTime(std::string_view key) { coolDowns->erase(std::string(key)); }

void WatchFreeViewSystem::SetFreeTime(std::string_view key) {
  if (TimeCoolDown* coolDown = Find(key)) coolDown->SetFreeTime();
}

bool WatchFreeViewSystem::IsCoolingDownOver(std::string_view key) {
  const TimeCoolDown* coolDown = Find(key);
  return coolDown && coolDown->IsCoolingDownOver();
}

Duration WatchFreeViewSystem::TimeLeft(std::string_view key) {
  const TimeCoolDown* coolDown = Find(key);
  // An unknown name gives an empty duration here, although IsCoolingDownOver says false for it.
  return coolDown ? coolDown->NextFreeDTime() - clock.utc() : Duration();
}

std::string WatchFreeViewSystem::GetCoolingDownTime(std::string_view key) {
  const TimeCoolDown* coolDown = Find(key);
  return coolDown ? coolDown->GetCoolingDownTime1() : std::string();
}

}  // namespace play
