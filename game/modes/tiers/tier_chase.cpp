/*
 * Builds the list of score targets for a run and announces those that fall. AddTiers() turns
 * thresholds into targets through Add(), which merges equal scores. Announce() then splits a
 * merged target into its levels again for the reports.
 */
#include "game/modes/tiers/tier_chase.h"

#include "engine/core/text.h"
#include "game/data/strings.h"
#include "game/modes/crazy/crazy_runner.h"
#include "game/modes/daily/daily_challenge_datas.h"
#include "game/presentation/audio/audio_player.h"
#include "game/screens/hud/ingame/ui_slider_in_controller.h"

namespace play {

TierChase TierChase::OfThisRun() { return *CrazyRunner::InCrazyRunnerGame ? TierChase{} : InitNewTopRun_Dily(); }

TierChase TierChase::InitNewTopRun_Dily() {
  TierChase chase{.title = LanguageKey::DAILY_TASK_TITLE01,
                  .icon = "icon_score1",
                  .ground = "ingame_bg1",
                  .category = StatisticsEventOne::data_dailyscore,
                  .leadsToRank = true};
  // While the daily task is locked, the chase keeps its title and sprites but has no targets.
  if (DailyChallengeDatas::canUnLockDailyTask()) chase.AddTiers(DailyChallengeDatas::tiers);
  return chase;
}

void TierChase::AddTiers(const ScoreTiers& tiers, int carried) {
  // Tiers count from 0 but levels from 1. With a highest level of 2, a threshold of 500 at index 2
  // and 200 points carried, the first target is 300 points at level 3.
  for (int tier = tiers.GetHighestLevel(); tier < tiers.count(); ++tier) Add(tiers.Threshold(tier) - carried, tier + 1);
}

void TierChase::Add(int score, int level) {
  // Compares with the last target alone, which is why scores have to come in rising order. Levels
  // 1 and 2 at 100 points become one target with level 1 and lastLevel 2.
  if (!targets.empty() && targets.back().score == score) targets.back().lastLevel = level;
  else targets.push_back({score, level, level});
}

void TierChase::Announce(const Target& reached) const {
  for (int level = reached.level; level <= reached.lastLevel; ++level)
    OrvelApp::Statistics3(category, report + Text(level));
  UISliderInController::OnDailyChallengeCompleted(Strings::Get(title));
  if (leadsToRank && reached.level == targets.back().level) UISliderInController::OnGoToDailyRank({});
  AudioPlayer::Instance().PlaySound("UI_misson_top_complete", true);
}

}  // namespace play
