/*
 * Fills a band's title from its reward and its place in the list, and passes a tap on to the
 * HonourTable above it with the place that Refresh stored.
 */
#include "game/social/honour/honour_band_cell.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"
#include "game/data/language_key.h"
#include "game/data/strings.h"
#include "game/progression/rewards/reward_icon.h"
#include "game/social/honour/honour_table.h"

namespace play {

DEFINE(HonourBandCell)

void HonourBandCell::Refresh(const HornorScore::RankReward& band, int index) {
  bandIndex_ = index;
  // `index` counts from 0 and levels from 1. Index 7 gives level 6, whose medal and background the
  // further bands share, while bandIndex_ stays 7.
  const int level = std::min(index + 1, lastHonourLevel);
  background->SetSprite("rank_bg_honor" + ToString(level));
  medal->SetSprite(HonourMedal(level));
  bandName->SetKey(ToString(HornorScore::GetRankHornorKey(level)));
  reward->Show(band.type(), band.amount());
  reward->object().SetActive(level < lastHonourLevel);
  No_rank_lab->SetActive(level == lastHonourLevel);
}

void HonourBandCell::onClickTitleIcon() {
  if (HonourTable* table = GetAbove<HonourTable>())
    table->onClickHornorTitleShow(reward->object().position(), bandIndex_);
}

}  // namespace play
