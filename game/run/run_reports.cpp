// The part of Game that reports finished runs.

#include "engine/core/log.h"
#include "engine/core/numbers.h"
#include "engine/core/text.h"
#include "game/platform/orvel_app.h"
#include "game/run/game.h"
#include "game/run/game_stats.h"
#include "game/run/tutorial/tutorial_controller.h"
#include "game/run/world.h"

namespace play {

namespace {

struct Mode {
  Preference<int> nextRun;  // the number of the next run to report
  StatisticsEventOne category;
};
constexpr Mode endlessRun{TutorialController::RunnersPlayTimes, StatisticsEventOne::data_run_main};
constexpr Mode crazyRun{Preference{"Runners_crazy_play_times", 1}, StatisticsEventOne::data_run_crazy};
constexpr Mode teamRun{Preference{"Runners_team_play_times", 1}, StatisticsEventOne::data_run_team};
constexpr int maxReportedRuns = 500;

// Returns a reference to one of the three constants, so that the caller can tell the mode by its
// address.
const Mode& ModeOfRun() {
  if (!InSpecialMode()) return endlessRun;
  return CurrentWorld() == World::TeamWork ? teamRun : crazyRun;
}

// The thresholds run from high to low, so only the highest one reached is sent: 850,000 points
// give daily_highscore_80w, and below 500,000 nothing is sent.
void ReportMilestone(int score) {
  for (const int tenThousands : {200, 100, 80, 50})
    if (score >= tenThousands * 10'000) return OrvelApp::Statistics3(Format("daily_highscore_{0}w", tenThousands));
}

std::string Summary(int count, int seconds, bool withScenery, bool gaveUp) {
  const GameStats& run = GameStats::Instance();
  // Both factors are cut to whole numbers before they are multiplied, so 12.9 meters count as 12.
  std::string text = Format("count,{0},longest,{1},score,{2},coins,{3},time,{4}", count,
                            Truncate(run.meters) * Truncate(Game::distancePerMeter), run.score(), run.coins(), seconds);
  text += Format(",headstart,{0},helmets,{1},scorebooster,{2},pause,{3},adsaveme,{4},gemssaveme,{5}",
                 run.headstartUseInGame, run.helmets, run.scoreboosterUseInGame, run.pauseUseInGame,
                 run.adsavemeUseInGame, run.gemssavemeUseInGame);
  if (withScenery) text += Format(",sceneryview,{0},sceneryenter,{1}", run.sceneryViewInGame, run.sceneryEnterInGame);
  return text + (gaveUp ? ",giveup,1" : ",giveup,0");
}

}  // namespace

void Game::NormalPlayerRunDuration(bool isleavingOK) const {
  const Mode& mode = ModeOfRun();
  const bool isEndless = &mode == &endlessRun;
  // The milestone comes before the limit below, so it is still sent when runs no longer get a
  // summary.
  ReportMilestone(GameStats::Instance().score());

  const int count = mode.nextRun();
  // Run 500 of a mode is the last one with a summary. It leaves 501 stored, and from then on the
  // counter stands still.
  if (count > maxReportedRuns) return;
  mode.nextRun.Set(count + 1);
  const std::string summary = Summary(count, Truncate(GetDuration()), isEndless, isleavingOK);
  LogInfo("the run has ended: " + summary);
  OrvelApp::Statistics3(mode.category, summary);
  if (isEndless && (count == 10 || count == 20 || count == 50)) OrvelApp::Statistics3("run_times_" + ToString(count));
}

// Sends the bracket into which the run's duration falls. Upper bounds are inclusive: 60 seconds
// give pass_30_60s, 75 give pass_60_90s, and more than 300 fall through to the last event.
void Game::NewPlayerRunDuration() const {
  int from = 0;
  for (const int to : {30, 60, 90, 120, 180, 240, 300}) {
    if (GetDuration() <= static_cast<float>(to)) return OrvelApp::Statistics2(Format("pass_{0}_{1}s", from, to), 0);
    from = to;
  }
  OrvelApp::Statistics2("pass_300s_", 0);
}

}  // namespace play
