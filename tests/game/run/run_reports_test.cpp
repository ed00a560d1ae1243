/*
 * Ends a run in several prepared states and compares the calls that the stage's SDK has recorded
 * with the expected analytics events. Each case sets the mode, the number of the run and its
 * statistics, and then lets NormalPlayerRunDuration do the reporting.
 */
#include <gtest/gtest.h>

#include "engine/core/text.h"
#include "game/modes/crazy/crazy_runner.h"
#include "game/modes/teamwork/team_work_data.h"
#include "game/platform/orvel_app.h"
#include "game/run/game_stats.h"
#include "game/run/tutorial/tutorial_controller.h"
#include "tests/support/run_screens.h"

namespace play {
namespace {

TEST(RunReports, NameTheModeAndTheNumberOfTheRun) {
  const std::string counts = ",coins,7,time,0,headstart,0,helmets,2,scorebooster,0,pause,0,adsaveme,0,gemssaveme,0";
  const std::string scenery = ",sceneryview,0,sceneryenter,0";
  // The scores 499,999 and 500,000 lie on both sides of the limit for the first highscore event.
  // Run 501 is no longer reported as a main run and its number stays. Special and team runs report
  // a count of 1, leave out the scenery and don't advance the number either.
  const struct {
    int number, score;  // `number`: which endless run this is
    bool special, team, gaveUp;
    std::string events;
    int nextNumber;
  } cases[] = {
      {1, 499'999, false, false, true,
       "data_run_main count,1,longest,760,score,499999" + counts + scenery + ",giveup,1", 2},
      {10, 500'000, false, false, false,
       "daily_highscore_50w \"\"|data_run_main count,10,longest,760,score,500000" + counts + scenery +
           ",giveup,0|run_times_10 \"\"",
       11},
      {501, 2'000'000, false, false, false, "daily_highscore_200w \"\"", 501},
      {10, 5, true, false, false, "data_run_crazy count,1,longest,760,score,5" + counts + ",giveup,0", 10},
      {10, 5, true, true, false, "data_run_team count,1,longest,760,score,5" + counts + ",giveup,0", 10},
  };
  for (const auto& each : cases) {
    RunScreens run;
    run.game().StartNewRun(false, false);  // so that the run's time is 0
    *CrazyRunner::InCrazyRunnerGame = each.special;
    TeamWorkData::InTeamWorkGame.Set(each.team);
    TutorialController::RunnersPlayTimes.Set(each.number);
    GameStats& stats = GameStats::Instance();
    stats.coins.Set(7);
    stats.meters = 95.9f;
    stats.helmets = 2;
    runContext->score = each.score;
    OrvelApp::analytics->Statistics3Close = false;
    // Starting the run may have made calls as well; only those of the report are to be compared.
    run.sdk.calls.clear();

    run.game().NormalPlayerRunDuration(each.gaveUp);
    std::vector<std::string> events;
    // Drops the first word of the call and keeps the event with its values. Each call needs a
    // blank, since substr throws when find has no result.
    for (const std::string& call : run.sdk.calls) events.push_back(Trim(call.substr(call.find(' '))));
    EXPECT_EQ(Join(events, "|"), each.events);
    EXPECT_EQ(TutorialController::RunnersPlayTimes(), each.nextNumber);
  }
}

}  // namespace
}  // namespace play
