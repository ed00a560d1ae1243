/*
 * Keeps two ranking lists in files, each with a stored flag that blocks further writes once one
 * has succeeded. The subscriptions below clear the flags but leave the files alone, so an old list
 * can still be read until a new one is written.
 */
#include "game/net/cache.h"

#include "engine/core/delay.h"
#include "engine/core/log.h"
#include "engine/device/files.h"
#include "game/profile/new_day.h"

namespace play {

namespace {

constexpr const char *allRankFile = "Rank/allRank", *vipFile = "Rank/VipRun";

void WriteOnceADay(const char* file, Preference<int> written, const std::string& data, const char* logLine) {
  // The flag is set only after a successful write, so a failed one is tried again at the next
  // call.
  if (written() == 1 || !files->Write(file, data)) return;
  LogInfo(logLine);
  written.Set(1);
}

// The callback is taken by value because the coroutine outlives the call that starts it. `file`
// can stay a pointer, since both paths are literals.
Routine Read(const char* file, std::function<void(const std::string&)> onComplete) {
  co_await NextFrame();
  const std::optional<std::string> text = files->ReadText(file);
  if (text && onComplete) onComplete(*text);
}

const Subscription newDay(NewDay::local, [] {
  for (const auto& each :
       {Cache::IsCacheAllRank, Cache::IsGetGameOverDailyGem, Cache::IsCacheVipRank, Cache::IsInitTodayStatistics})
    each.Set(0);
});
/// The weekly lists start again on Monday by the server's clock, which for many players is in the middle of a day.
const Subscription newWeek(NewDay::utc, [] {
  for (const auto& each : {Cache::IsCacheAllRank, Cache::IsCacheVipRank}) each.Set(0);
});

}  // namespace

void Cache::WriteAllRank(const std::string& data) { WriteOnceADay(allRankFile, IsCacheAllRank, data, "writeallrank"); }
void Cache::WriteVIPRun(const std::string& data) { WriteOnceADay(vipFile, IsCacheVipRank, data, "writeourrun"); }

void Cache::ReadAllRank(std::function<void(const std::string&)> onComplete) {
  CoroutineC::StartCoroutineC(Read(allRankFile, std::move(onComplete)));
}
void Cache::ReadVIPRun(std::function<void(const std::string&)> onComplete) {
  CoroutineC::StartCoroutineC(Read(vipFile, std::move(onComplete)));
}

}  // namespace play
