/*
 * Writes a band's ranks and rewards into its title, choosing among three texts by the shape of the
 * band.
 */
#include "game/social/ranks/rank_reward_cell.h"

#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/widgets/text/label.h"
#include "game/data/language_key.h"
#include "game/data/strings.h"
#include "game/ui/kit/amount_text.h"

namespace play {

DEFINE(RankRewardCell)

void RankRewardCell::RefreshUI(const std::any& row) {
  const auto& band = std::any_cast<const WeeklyBand&>(row);
  // The order of the tests matters: 1-1 is a single rank, 11-0 is open at the end and shows 11,
  // and 4-10 shows only its last rank, 10.
  if (band.min == band.max)
    rankID->SetText(Format(Strings::Get(LanguageKey::RANK_REWARD_LAB_01), AmountText(band.min)));
  else if (band.max <= 0) rankID->SetText(Format(Strings::Get(LanguageKey::RANK_REWARD_LAB_03), AmountText(band.min)));
  else rankID->SetText(Format(Strings::Get(LanguageKey::RANK_REWARD_LAB_02), AmountText(band.max)));
  coinAmount->SetText(AmountText(band.coinReward));
  keyAmount->SetText(AmountText(band.keyReward));
  keySpr->SetActive(band.keyReward != 0);
}

}  // namespace play
