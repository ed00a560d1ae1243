#include "game/shop/videos/watch_free_view_system.h"

#include <map>

#include "engine/core/clock.h"
#include "engine/core/global.h"
#include "game/profile/timers.h"

namespace play {

namespace {

Global<std::map<std::string, TimeCoolDown, std::less<>>> times;

TimeCoolDown* Find(std::string_view key) {
  const auto found = times->find(key);
  return found == times->end() ? nullptr : &found->second;
}

}  // namespace

void WatchFreeViewSystem::AddNewTime(std::string_view key, int seconds) {
  times->try_emplace(std::string(key), std::string(key), seconds, false);
}

void WatchFreeViewSystem::RemoveTime(std::string_view key) { times->erase(std::string(key)); }

void WatchFreeViewSystem::SetFreeTime(std::string_view key) {
  if (TimeCoolDown* time = Find(key)) time->SetFreeTime();
}

bool WatchFreeViewSystem::IsCoolingDownOver(std::string_view key) {
  const TimeCoolDown* time = Find(key);
  return time && time->IsCoolingDownOver();
}

Duration WatchFreeViewSystem::TimeLeft(std::string_view key) {
  const TimeCoolDown* time = Find(key);
  return time ? time->NextFreeDTime() - clock.utc() : Duration();
}

std::string WatchFreeViewSystem::GetCoolingDownTime(std::string_view key) {
  const TimeCoolDown* time = Find(key);
  return time ? time->GetCoolingDownTime1() : std::string();
}

}  // namespace play
