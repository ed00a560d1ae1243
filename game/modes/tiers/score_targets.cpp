/*
 * Works out which scores the current run still has to reach, and reports each one when it is
 * reached. OfThisRun picks the mode, whose builder sets the texts, sprites and statistics and then
 * adds the open tiers through Add. Announce later takes one of these targets and sends the
 * statistics, the notices and the sound.
 */
#include "game/modes/tiers/score_targets.h"

#include "engine/core/text.h"
#include "game/data/language_key.h"
#include "game/data/strings.h"
#include "game/modes/crazy/crazy_runner.h"
#include "game/modes/daily/daily_challenge_datas.h"
#include "game/modes/teamwork/team_work_data.h"
#include "game/presentation/audio/audio_player.h"
#include "game/progression/notices/ui_slider_in_controller.h"
#include "game/run/world.h"

namespace play {

ScoreTargets ScoreTargets::OfThisRun() {
  if (!InSpecialMode()) return InitNewTopRun_Dily();
  return CurrentWorld() == World::TeamWork ? InitNewTopRun_TeamWork() : InitTopRun();
}

ScoreTargets ScoreTargets::InitNewTopRun_Dily() {
  ScoreTargets result{.title = LanguageKey::DAILY_TASK_TITLE01,
                      .icon = "icon_score1",
                      .background = "ingame_bg1",
                      .category = StatisticsEventOne::data_dailyscore,
                      .leadsToRank = true};
  // While the daily challenges are locked, the list of targets stays empty.
  if (DailyChallengeDatas::canUnLockDailyTask()) result.AddTiers(DailyChallengeDatas::tiers);
  return result;
}

ScoreTargets ScoreTargets::InitNewTopRun_TeamWork() {
  ScoreTargets result{.title = LanguageKey::TEMAWORK_TITLE,
                      .icon = "icon_team1",
                      .background = "ingame_bg3",
                      .category = StatisticsEventOne::data_team};
  // The sum of earlier runs counts here: with 30,000 points so far, a tier at 50,000 needs 20,000
  // from this run.
  result.AddTiers(TeamWorkData::tiers, TeamWorkData::tiers.score());
  return result;
}

ScoreTargets ScoreTargets::InitTopRun() {
  ScoreTargets result{.title = LanguageKey::EVENT_CRAZY_RUNNER_TITLE,
                      .icon = "icon_crazy3",
                      .background = "ingame_bg2",
                      .category = StatisticsEventOne::data_crazy,
                      .report = Format("newfinish,level{0}_", CrazyRunner::stage() + 1),
                      .celebrates = true};
  // Steps count from 0 and levels from 1. At stage 0, the report for the first level is
  // "newfinish,level1_1".
  for (int step = 0; step < CrazyRunner::stepCount; ++step)
    if (!CrazyRunner::C(step)) result.Add(CrazyRunner::S(step) - CrazyRunner::Score(), step + 1);
  return result;
}

void ScoreTargets::AddTiers(const ScoreTiers& tiers, int carried) {
  // The number of reached tiers is also the index of the first open one: after 3 reached tiers,
  // the loop starts at index 3, which is level 4. The thresholds are sorted, so Add gets the
  // lowest first.
  for (int tier = tiers.GetHighestLevel(); tier < tiers.count(); ++tier) Add(tiers.Threshold(tier) - carried, tier + 1);
}

void ScoreTargets::Add(int score, int level) {
  // Comparing with the last target is enough, because scores arrive in rising order. If levels 3
  // and 4 both need 5,000 points, they become one target with `level` 3 and `lastLevel` 4.
  if (!targets.empty() && targets.back().score == score) targets.back().lastLevel = level;
  else targets.push_back({score, level, level});
}

void ScoreTargets::Announce(const Target& reached) const {
  // A shared target sends one report per level, but a single notice and sound.
  for (int level = reached.level; level <= reached.lastLevel; ++level)
    OrvelApp::Statistics3(category, report + ToString(level));
  UISliderInController::OnDailyChallengeCompleted(Strings::Get(title));
  if (leadsToRank && reached.level == targets.back().level) UISliderInController::OnGoToDailyRank({});
  AudioPlayer::Instance().PlaySound("UI_misson_top_complete", true);
}

}  // namespace play
