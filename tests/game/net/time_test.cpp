#include <gtest/gtest.h>

#include <climits>

#include "engine/core/clock.h"
#include "engine/device/system_info.h"
#include "game/data/date_manager.h"
#include "game/profile/timers.h"
#include "game/progression/levels/level_exp_manager.h"
#include "game/social/honour/hornor_score.h"
#include "game/social/honour/time_left.h"
#include "tests/game/net/server_stage.h"
#include "tests/support/allocations.h"

namespace play {
namespace {

TEST(ServerTime, TakesOnlyANewerWholeNumberAndStandsStill) {
  ServerStage stage;
  ServeTimeUpdate& time = ServeTimeUpdate::Instance();
  for (const char* text : {"", "soon", "1.5", "-5", "999999999999999"}) time.GetServerTimeListener(text);
  EXPECT_FALSE(time.ServerTimeValid());
  time.GetServerTimeListener(" +1700000000 ");
  time.GetServerTimeListener("1600000000");
  stage.Seconds(5);
  EXPECT_EQ(time.ServerDateTime(), DateTime(2023, 11, 14, 22, 13, 20));
  EXPECT_EQ(time.Date(), "202347");
}

TEST(ServerTime, IsAskedAgainAfterAMinuteWithoutOneAndAfterItsMidnight) {
  ServerStage stage;
  ServeTimeUpdate::Instance();
  stage.Seconds(58);
  EXPECT_EQ(stage.Sent("/index/gettime").size(), 1u);
  stage.Answer("/index/gettime", ToString(DateTime(2030, 1, 2, 23, 59).unixSeconds()));
  stage.Seconds(10);
  EXPECT_EQ(stage.Sent("/index/gettime").size(), 2u);
  stage.Seconds(200);
  EXPECT_EQ(stage.Sent("/index/gettime").size(), 3u);
}

/// The game runs on without a network while the server's day ends. After many answers, it rarely asks for the time.
TEST(ServerTime, IsAskedForWhenTheNetworkIsBack) {
  ServerStage stage;
  ServeTimeUpdate& time = ServeTimeUpdate::Instance();
  const std::int64_t evening = DateTime(2030, 1, 2, 23, 59).unixSeconds();
  for (int menu = 0; menu < 9; ++menu) time.GetServerTimeListener(ToString(evening + menu));
  systemInfo->network = false;
  stage.Seconds(120);
  systemInfo->network = true;
  stage.Answer("/index/gettime", ToString(evening + 130));
  stage.Frames(3);
  EXPECT_EQ(time.ServerDateTime().day(), 3);
}

TEST(BackOff, WaitsAsLongAtEveryFrameRate) {
  for (const double framesPerSecond : {15, 30, 60, 120}) {
    clock = {};
    BackOff wait(300);
    while (!wait.Step() && clock.realTime < 60) clock.Advance(1 / framesPerSecond);
    EXPECT_NEAR(clock.realTime, 5, 0.1) << framesPerSecond;
  }
}

TEST(BackOff, PassesItsCapOnceAndNeverOverflows) {
  clock.Advance(1.0 / 60);
  BackOff wait(30000);
  std::vector<int> intervals;
  while (intervals.size() < 2)
    if (wait.Step()) intervals.push_back(wait.interval());
  EXPECT_EQ(intervals, (std::vector{60000, 60000}));
  for (int answers = 0; answers < 40; ++answers) wait.TripleInterval();
  EXPECT_EQ(wait.interval(), INT_MAX);
  EXPECT_FALSE(wait.Step());
}

TEST(DateManager, NamesTheWeek) {
  const std::pair<DateTime, const char*> cases[] = {{{2026, 1, 1}, "202601"},       {{2026, 1, 5}, "202602"},
                                                    {{2025, 12, 29}, "202601"},     {{2026, 12, 28}, "202701"},
                                                    {{2026, 12, 27, 18}, "202652"}, {{2028, 12, 31, 9}, "202853"}};
  for (const auto& [day, week] : cases) EXPECT_EQ(DateManager::CalcWeekRankString(day), week) << ToString(day);
}

TEST(DateManager, CountsToTheEndOfTheWeek) {
  ServerStage stage;  // a Wednesday at noon
  const std::int64_t answer = clock.utc().unixSeconds();
  stage.Frame(55);
  EXPECT_EQ(DateManager::TopRunRemainTimeToString(answer, 0), "107:59:05 left");
  EXPECT_EQ(DateManager::TheDayAfterTomorrow(), 36 * 3600 - 55);
  clock.SetUtc({2030, 1, 5, 12});
  EXPECT_EQ(DateManager::NextSaturday(), 7 * 86400 + 1800);
}

TEST(TimeCoolDown, RunsOnThroughARestart) {
  ServerStage stage;
  TimeCoolDown free("Free", 97500, false);
  EXPECT_TRUE(free.IsCoolingDownOver());
  EXPECT_FALSE(TimeCoolDown("Pay", 60, true).IsCoolingDownOver());
  free.SetFreeTime();
  EXPECT_EQ(preferences->ReadText("Free_New"), "1893683100");

  const TimeCoolDown again("Free", 97500, false);
  EXPECT_EQ(again.GetCoolingDownTime1(), "1d 3h");
  EXPECT_EQ(again.GetCoolingDownTime3(), "3h 5m 0s");
  stage.Frame(97500);
  EXPECT_FALSE(again.IsCoolingDownOver());
  stage.Frame(5);
  EXPECT_TRUE(again.IsCoolingDownOver());
  EXPECT_EQ(again.GetCoolingDownTime2(), "0m 0s");
}

TEST(TimeCoolDown, OfTheNextMissionsLastsFourHours) {
  ServerStage stage;
  EXPECT_TRUE(LevelExpManager::NextTaskCoolDown().IsCoolingDownOver());
  LevelExpManager::NextTaskCoolDown().SetFreeTime();
  EXPECT_TRUE(preferences->Has("GetNextTaskCoolingDown_New"));
  stage.Frame(4 * 3600 - 5);
  EXPECT_FALSE(LevelExpManager::NextTaskCoolDown().IsCoolingDownOver());
  stage.Frame(10);
  EXPECT_TRUE(LevelExpManager::NextTaskCoolDown().IsCoolingDownOver());
}

TEST(Timers, ReadOldAndDamagedKeys) {
  ServerStage stage;
  preferences->Write("Old", "anything");
  preferences->Write("Damaged_New", "letters");
  for (const char* name : {"Old", "Damaged"}) {
    EXPECT_TRUE(TimeCoolDown(name, 60, true).IsCoolingDownOver());
    EXPECT_EQ(preferences->ReadText(name + std::string("_New")), "1893585599");
    EXPECT_FALSE(preferences->Has(name));
  }

  const MaxTime any = [] { return DateTime(9999, 1, 1); };
  EXPECT_EQ(DateTimeS("Fresh", any).NextFreeDTime(), DateTime(1901, 12, 13, 20, 45, 52));
  preferences->Write("Reset", "03/04/2029 05:06:07");
  DateTimeS reset("Reset", any);
  EXPECT_EQ(reset.NextFreeDTime(), DateTime(2029, 3, 4, 5, 6, 7));
  reset.SetFreeTime({2040, 1, 1});
  EXPECT_EQ(reset.NextFreeTimeStr(), "2147483647");
  EXPECT_FALSE(preferences->Has("Reset"));
  preferences->Write("Reset_New", "99999999999999");
  EXPECT_EQ(DateTimeS("Reset", any, {2020, 1, 1}).NextFreeDTime(), DateTime(2020, 1, 1));
}

/// For an hour the phone's date was half a year ahead, whether the game was running or not.
TEST(Timers, NoneOutlastsItsOwnLengthOnceTheClockIsRight) {
  ServerStage stage;
  const DateTime now = clock.utc();
  TimeCoolDown chest("Chest", 3 * 3600, false);
  DateTimeS day("Day", MaxTimes::NextMidnight), lastTime("LastTime", MaxTimes::Now);
  clock.SetUtc(now + Duration::Days(180));
  chest.SetFreeTime();
  day.SetFreeTime(clock.utc().nextMidnight());
  lastTime.SetFreeTime(clock.utc());
  clock.SetUtc(now);
  EXPECT_FALSE(chest.IsCoolingDownOver());
  EXPECT_EQ(chest.NextFreeDTime(), now + Duration::Hours(3));
  EXPECT_EQ(TimeCoolDown("Chest", 3 * 3600, false).NextFreeDTime(), now + Duration::Hours(3));
  EXPECT_EQ(day.NextFreeDTime(), now.nextMidnight());
  EXPECT_EQ(lastTime.NextFreeDTime(), now);
  stage.Frame(3 * 3600 + 5);
  EXPECT_TRUE(chest.IsCoolingDownOver()) << "its end was stored, or it would move on with the clock";
}

TEST(TimeLeft, ShowsAnHourAtLeastUntilTheSeasonIsOver) {
  ServerStage stage;
  EXPECT_EQ(TimeLeft::GetRemainTime(), "--");
  *HornorScore::left_seconds = 90000;
  EXPECT_EQ(TimeLeft::GetRemainTime(), "1d 1h");
  stage.Frame(89000);
  EXPECT_EQ(TimeLeft::GetRemainTime(), "0d 1h");
  EXPECT_FALSE(TimeLeft::NeedPullData());
  stage.Frame(1000);
  EXPECT_EQ(TimeLeft::GetRemainTime(), "-");
  EXPECT_TRUE(TimeLeft::NeedPullData());
}

}  // namespace
}  // namespace play
