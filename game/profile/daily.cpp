/*
 * Runs what the game hands out by the day: the login calendar, gifts for time online, free wheel
 * spins, videos and mission skips. The calendar follows the server's clock, while time online and
 * the wheel follow the game's own UTC clock. Many checks also write: the first one on a new day
 * refills a counter or begins the next calendar day, so it has to run before the value it
 * refreshes is used. Other values are reset by the NewDay subscriptions.
 */
#include <algorithm>
#include <cstdlib>

#include "engine/core/clock.h"
#include "game/net/serve_time_update.h"
#include "game/profile/new_day.h"
#include "game/profile/player_info.h"
#include "game/profile/save_together.h"
#include "game/progression/daily/daily_landing_awards.h"
#include "game/progression/daily/daily_landing_payout.h"
#include "game/progression/missions/tasks_manager.h"
#include "game/startup/global_init.h"

namespace play {

namespace {

// Counts the midnights crossed, not full days: from 23:59 to 00:01 is 1.
int DaysBetween(DateTime from, DateTime to) {
  return static_cast<int>((to.midnight() - from.midnight()).totalSeconds() / 86400);
}

const Subscription newLocalDay(NewDay::local, [] {
  PlayerInfo::istodayshowchallenge.Set(0);
  PlayerInfo::istodayClickChallengeActive.Set(0);
});

const Subscription newUtcDay(NewDay::utc, [] {
  constexpr int videosPerDay = 4;
  PlayerInfo& player = PlayerInfo::Instance();
  player.watchFreeVideoTime.Set(videosPerDay);
  for (ProfileValue<bool>* each :
       {&player.nextDailyLimit, &player.nextBlackFive, &player.newDayVideoShop, &player.videoShopEveryDayShowTip})
    each->Set(true);
  for (ProfileValue<int>* each :
       {&player.gameOverFullAdCount, &player.openFreeViewChestCountPerDay, &player.clickGameOverChestButtonCountPerDay})
    each->Set(0);
  player.collectPopupShow.Set(false);
});

}  // namespace

// ---- the login calendar, by the server's day

namespace {

constexpr Preference endOfFirstWeek{"LastDayOfFirst7DaysQuest"};  // as LastPayoutDay() returns it

/// The server's time. It stands still while the open calendar offers a reward.
DateTime CalendarTime() {
  static Global<DateTime> time;
  // A reward offered before midnight and claimed after it therefore still counts for the day it
  // was offered.
  if (!*calendarOffersReward) *time = ServeTimeUpdate::Instance().ServerDateTime();
  return *time;
}

/// The year and the day of the year as one number, such as 2029365.
int LastPayoutDay() {
  const PlayerInfo& player = PlayerInfo::Instance();
  return player.dailyLandingLastPayoutYear() * 1000 + player.dailyLandingLastPayoutDayOfYear();
}

void SetLastPayoutDay(DateTime day) {
  PlayerInfo& player = PlayerInfo::Instance();
  player.dailyLandingLastPayoutDayOfYear.Set(day.dayOfYear());
  player.dailyLandingLastPayoutYear.Set(day.year());
}

}  // namespace

bool PlayerInfo::IsInFirst7Days() const {
  // The second part keeps this true for the rest of the day on which the week's last reward was
  // claimed, when the quest flag is already off.
  return isFirst7DaysQuest() || (dailyLandingPayedOut() && endOfFirstWeek() == LastPayoutDay());
}

// Returns the zero-based day of the calendar, and begins a new one if the last claim was on an
// earlier server day. `isToday` is true if there is nothing to claim now, because today's reward
// was claimed or the server's time is unknown. ReceiveDailyLandingPayout() depends on this method
// to clear the paid mark.
int PlayerInfo::GetDailyLandingDaysInRow(bool& isToday) {
  isToday = true;
  if (!ServeTimeUpdate::Instance().ServerTimeValid()) return dailyLandingInRow();
  const DateTime now = CalendarTime();
  const int day = now.dayOfYear(), year = now.year();
  const int lastDay = dailyLandingLastPayoutDayOfYear(), lastYear = dailyLandingLastPayoutYear();
  const bool wasClaimed = lastDay > 0;  // if not, `lastYear` is the device's year, which may be ahead
  if (wasClaimed && (year < lastYear || (year == lastYear && day <= lastDay))) {
    // Without this, the player would get no reward until the server's date passed the stored one.
    if (year != lastYear || day != lastDay) SetLastPayoutDay(now);  // at the last claim, the server's clock was ahead
    return dailyLandingInRow();
  }

  // The second case is the turn of the year: a claim on day 365 of 2029 and a look on day 1 of
  // 2030 are consecutive, since the day before has number 365.
  const bool nextDay = (year == lastYear && day == lastDay + 1) ||
                       (day == 1 && year == lastYear + 1 && (now - Duration::Days(1)).dayOfYear() == lastDay);
  isToday = false;
  const int inRow = nextDay || isFirst7DaysQuest() ? dailyLandingInRow() : 0;  // the first week forgives missed days
  if (dailyLandingPayedOut() || inRow != dailyLandingInRow()) dirty = true;
  dailyLandingPayedOut.Set(false);
  dailyLandingInRow.Set(inRow);
  return inRow;
}

void PlayerInfo::ReceiveDailyLandingPayout(int multiple, std::function<void()> callback) {
  // An early return leaves the callback uncalled.
  if (dailyLandingPayedOut() || !ServeTimeUpdate::Instance().ServerTimeValid()) return;
  const std::vector<DailyLandingAward>& firstWeek = DailyLandingAwards::firstAwards();
  const std::vector<DailyLandingAward>& repeating = DailyLandingAwards::awards();
  const int day = dailyLandingInRow();
  const DailyLandingAward& award = (isFirst7DaysQuest() ? firstWeek : repeating).at(static_cast<std::size_t>(day));
  const DateTime now = CalendarTime();

  // The checks below still need the old day, which is why it was copied first. With 7 repeating
  // awards, day 6 is followed by 0.
  dailyLandingInRow.Set((day + 1) % static_cast<int>(repeating.size()));
  dailyLandingPayedOut.Set(true);
  SetLastPayoutDay(now);
  if (isFirst7DaysQuest() && day + 1 == static_cast<int>(firstWeek.size())) {
    isFirst7DaysQuest.Set(false);
    // Copies the day that SetLastPayoutDay() has just stored, so it must come after that call.
    endOfFirstWeek.Set(LastPayoutDay());
  }

  // The claim is recorded before the award is given, so a second call in the meantime finds the
  // day paid out and stops.
  GiveDailyLandingAward(award, multiple, std::move(callback));
  SaveTogether();
  TasksManager::Instance().PlayerDidThis(TaskTarget::DailyQuests, 1);
  TasksManager::Instance().PlayerDidThis(TaskTarget::DailyQuestInRow, 1);
}

void PlayerInfo::ResetDailyLanding() {
  dailyLandingInRow.Set(0);
  dailyLandingPayedOut.Set(false);
  dailyLandingLastPayoutDayOfYear.Set(0);
  dailyLandingLastPayoutYear.Set(ThisYear());
}

void PlayerInfo::CheckIfWeShouldRemoveProgressForDailyQuestInRow() {
  bool isToday = false;
  if (GetDailyLandingDaysInRow(isToday) == 0 && !isToday)
    TasksManager::Instance().RemoveProgressForThis(TaskTarget::DailyQuestInRow);
}

// ---- time online: each of four zones earns a gift

void PlayerInfo::CalcOnlineTotalSeconds() {
  // More time makes no difference: by then, all zones are reached, and they began on an earlier day.
  constexpr std::int64_t maxSeconds = 24 * 3600;
  const DateTime start = openAppInNewDayStartDateTime();
  SkipOnlineTime();
  // SkipOnlineTime() has moved the start forward by the elapsed whole seconds, so the difference
  // is the time to add.
  const auto elapsed = static_cast<std::int64_t>((openAppInNewDayStartDateTime() - start).totalSeconds());
  onlineTotalSeconds.Set(static_cast<int>(std::min(onlineTotalSeconds() + elapsed, maxSeconds)));
}

int PlayerInfo::GetOnlineTime() {
  CheckOnlineNewDayOpen();
  CalcOnlineTotalSeconds();
  return onlineTotalSeconds();
}

void PlayerInfo::SkipOnlineTime() {
  const DateTime start = openAppInNewDayStartDateTime();
  const auto seconds = static_cast<std::int64_t>((clock.utc() - start).totalSeconds());
  if (seconds <= 0) return;
  // Moves by whole seconds instead of to the present, so no fraction is lost: after 2.7 seconds
  // the start moves by 2, and 0.7 counts at the next call.
  openAppInNewDayStartDateTime.Set(start + Duration{seconds * Duration::ticksPerSecond});
  dirty = true;
}

/// Begins the next four zones once all gifts of the current ones are collected, but never twice on one day. If the
/// current zones began today, the next ones begin when the player first looks on a later day.
void PlayerInfo::CheckOnlineNewDayOpen() {
  // Each counted second also moved the start, so taking them off gives back when the zones began:
  // 10:30 with 1800 counted seconds gives 10:00. Time skipped without being counted makes this
  // moment later.
  const DateTime start = openAppInNewDayStartDateTime() - Duration::Seconds(onlineTotalSeconds());
  if (!AllOnlineZonePayedOut() || clock.utc() < start.nextMidnight()) return;
  ResetOnlineZonePayedOut();
  onlineTotalSeconds.Set(0);
  openAppInNewDayStartDateTime.Set(clock.utc());
}

bool PlayerInfo::GetOnlineZonePayedOut(int index) const {
  return index >= 0 && index < 4 && onlineRewardPayedOut()[static_cast<std::size_t>(index)];
}
void PlayerInfo::SetOnlineZonePayedOut(int index, bool payedOut) {
  if (index >= 0 && index < 4) onlineRewardPayedOut.raw()[static_cast<std::size_t>(index)] = payedOut;
}
bool PlayerInfo::AllOnlineZonePayedOut() const { return onlineRewardPayedOut() == std::vector<bool>(4, true); }
void PlayerInfo::ResetOnlineZonePayedOut() { onlineRewardPayedOut.raw().assign(4, false); }

// ---- the prize wheel

bool PlayerInfo::CheckIfLotteryCanFree() {
  // Despite its name, the date is when the next free spin is due. The count is set to 1, so missed
  // spins don't add up.
  if (clock.utc() > lastLotteryFreeDateTime()) lotteryFreeRemainCount.raw() = 1;
  return lotteryFreeRemainCount() > 0;
}

DateTime PlayerInfo::NextFreeSpin() { return clock.utc() + Duration::Hours(4); }

void PlayerInfo::UseLotteryFree() {
  // The four hours begin when the free spin is used up, not when it was offered.
  if (--lotteryFreeRemainCount.raw() <= 0) lastLotteryFreeDateTime.Set(NextFreeSpin());
}

std::string PlayerInfo::LotteryFreeTimeSpan() {
  const Duration remaining = lastLotteryFreeDateTime() - clock.utc();
  return Format("{0:D2}:{1:D2}:{2:D2}", remaining.hours(), remaining.minutes(), remaining.seconds());
}

bool PlayerInfo::CheckIfLotteryCanWatchFreeView() {
  const DateTime now = clock.utc();
  if (now.midnight() != lastLotteryFreeViewDateTime().midnight()) {
    lastLotteryFreeViewDateTime.Set(now);
    lotteryWatchViewRemainCount.raw() = 2;
  }
  return lotteryWatchViewRemainCount() > 0;
}

void PlayerInfo::UseLotteryWatchView() { --lotteryWatchViewRemainCount.raw(); }

// ---- videos and mission skips

void PlayerInfo::CheckViewVideo() {
  if (lastViewVideoDateTime().midnight() == Today()) return;
  lastViewVideoDateTime.Set(Today());
  TasksManager::Instance().PlayerDidThis(TaskTarget::ViewVideoDays, 1);
}

bool PlayerInfo::CheckTaskSkip() {
  const DateTime now = clock.utc();
  if (now.midnight() > lastTaskSkipDate().midnight()) {
    lastTaskSkipDate.Set(now);
    skipTaskVideoCount.Set(0);
  }
  // Counts of 0 and 1 pass, 2 doesn't; the set held in `skipTaskVideoTaskSet` is refused whatever
  // the count.
  return GlobalInit::CheckNetwork() && skipTaskVideoCount() <= 1 && currentTaskSet() != skipTaskVideoTaskSet();
}

// ---- double coins at the end of a run

int PlayerInfo::CheckGameOverDoubleCoinViewRate(int coins) {
  // 500 gives -1, 501 to 2999 give 0, and 3000 gives 1.
  gameOverDoubleCoinViewCycleCount.Set(coins <= 500 ? -1 : coins >= 3000 ? 1 : 0);
  return gameOverDoubleCoinViewCycleCount();
}

int PlayerInfo::UpdateSpanDays() { return DaysBetween(updateDateTime(), clock.utc()); }

void PlayerInfo::CheckGameOverDoubleCoinsSpanDays() {
  const int days = DaysBetween(lastGameOverDoubleCoinsDateTime(), clock.utc());
  lastGameOverDoubleCoinsDateTime.Set(clock.utc());
  if (days < 2) return;
  gameOverDoubleCoinsShowCountOneDay.Set(days <= 3 ? gameOverDoubleCoinsShowCountTwoDay() : 0);
  gameOverDoubleCoinsShowCountTwoDay.Set(days == 2 ? gameOverDoubleCoinsShowCountLastDay() : 0);
  gameOverDoubleCoinsShowCountLastDay.raw() = 0;
}

int PlayerInfo::LastThreeDaysGameOverDoubleCoinsCount() const {
  return gameOverDoubleCoinsShowCountOneDay() + gameOverDoubleCoinsShowCountTwoDay() +
         gameOverDoubleCoinsShowCountLastDay();
}

void PlayerInfo::UpdateGameOverDoubleCoinsShowCount() {
  // `LastDay` is the newest count. Moving the oldest first keeps each value until it is copied: 2,
  // 1, 3 becomes 1, 3, 0.
  gameOverDoubleCoinsShowCountOneDay.Set(gameOverDoubleCoinsShowCountTwoDay());
  gameOverDoubleCoinsShowCountTwoDay.Set(gameOverDoubleCoinsShowCountLastDay());
  gameOverDoubleCoinsShowCountLastDay.raw() = 0;
}

}  // namespace play
