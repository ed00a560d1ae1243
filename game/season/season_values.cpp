// The part of GameStats that stores values for the season's pass and for the offers.

#include "engine/core/clock.h"
#include "game/platform/orvel_app.h"
#include "game/run/game_stats.h"
#include "game/season/pass/battle_pass_datas.h"
#include "game/shop/offers/offers_datas.h"

namespace play {

namespace {

constexpr Preference passPoints{"BattlePassCollectNum"};
constexpr Preference lastClaimedTier{"BattlePassRewardIdx", -1};
// The stored value is inverted: 0 means that the season is still new to the player, 1 that it has
// been greeted.
constexpr Preference seasonWasGreeted{"BattlePassNewSeaon"};

}  // namespace

// ---- the pass

int GameStats::BattlePassCollectNum() { return passPoints(); }

void GameStats::SetBattlePassCollectNum(int points) {
  if (points < 0) return;
  const BattlePassDatas& tiers = BattlePassDatas::Instance();
  const int reached = tiers.GetLevelByCollectNum(points);
  // Reports each tier that the new points complete, so it has to read the old points before the
  // line below replaces them. Going from tier 2 to tier 4 reports 2 and 3; points that stay within
  // a tier, or fall, report nothing.
  for (int tier = tiers.GetLevelByCollectNum(passPoints()); tier < reached; ++tier)
    OrvelApp::Statistics3(StatisticsEventOne::data_bp, "complete_tier", tier);
  passPoints.Set(points);
}

int GameStats::BattlePassRewardIdx() { return lastClaimedTier(); }

void GameStats::SetBattlePassRewardIdx(int tier) {
  // Accepts -1, the default, so a caller can put the claims back to their start; lower values
  // leave the stored tier as it is.
  if (tier >= -1) lastClaimedTier.Set(tier);
}

bool GameStats::BattlePassNewSeaon() { return seasonWasGreeted() == 0; }
void GameStats::SetBattlePassNewSeaon(bool isNew) { seasonWasGreeted.Set(isNew ? 0 : 1); }

// ---- the offers

void GameStats::SetOffersReward() {
  OffersDatas::freshTime().SetFreeTime(OffersDatas::GetTomorrowZeroTime(clock.utc() + SetDailytimespan));
  freshOffersRewardsPool();
}

void GameStats::freshOffersRewardsPool() {
  constexpr int none = -1;  // yesterday's offers may come again, in any slot
  // Every slot is emptied before the first pick. In a single loop, slot 1 would be picked while
  // the later slots still held yesterday's offers.
  for (int slot = 1; slot <= OffersDatas::slotCount; ++slot) OffersDatas::SetTodayThreeReward(slot, {.index = none});
  for (int slot = 1; slot <= OffersDatas::slotCount; ++slot) OffersDatas::PickOffer(slot);
}

void GameStats::SetBPX2() { OffersDatas::freshTimeBPX2().SetFreeTime(clock.utc() + SetDailytimespanTwoDay); }

}  // namespace play
