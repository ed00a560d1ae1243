/*
 * Fills one row of the rank challenge from the band that currentId names. FreshTwoDay builds on
 * FreshOneDay and adds the result: a score in the title, the mark on the player's own band and the
 * claim button. It uses title, own and Get_Button without a test, so it needs the template that
 * has them.
 */
#include "game/modes/daily/rank_challenge_cell.h"

#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/widgets/text/label.h"
#include "game/data/language_key.h"
#include "game/data/strings.h"
#include "game/modes/daily/daily_challenge_datas.h"
#include "game/progression/rewards/scoring_reward.h"
#include "game/run/game_stats.h"
#include "game/ui/kit/amount_text.h"
#include "game/ui/kit/claim_button.h"

namespace play {

DEFINE(RankChallengeCell)

using Daily = DailyChallengeDatas;
using enum LanguageKey;

void RankChallengeCell::FreshOneDay() {
  const OneRankChallengeReward& band = Daily::Band(currentId);
  const LanguageKey top = title ? DAILY_TASK_RANK_END_TOP01 : DAILY_TASK_RANK_TOP01;
  topLabel->SetText(Format(Strings::Get(currentId == 0 ? DAILY_TASK_RANK_END_TOP02 : top), band.Ranklable));
  ShowRewards(band.Rewards(), rewards);
}

void RankChallengeCell::FreshTwoDay(std::function<void()> collect) {
  FreshOneDay();
  const bool isOwn = currentId == Daily::RankBand();
  // Band 0 shows the threshold of the last tier unless it is the player's own. Otherwise the score
  // is the one that freshRankChallengeRandomScore stored for the band.
  const int target = currentId == 0 && !isOwn ? Daily::tiers.Threshold(Daily::scoreTierCount - 1)
                                              : GameStats::rankChallengeRandomScore(currentId);
  title->SetText(
      Format(Strings::Get(isOwn ? DAILY_TASK_RANK_END_TITLE02 : DAILY_TASK_RANK_END_TITLE01), AmountText(target)));
  own->SetActive(isOwn);
  Get_Button->Show(ClaimButton::StateOf(isOwn, false), [this, collect = std::move(collect)] {
    FlyRewards(Daily::Band(currentId).Rewards(), rewards);
    collect();
  });
}

}  // namespace play
