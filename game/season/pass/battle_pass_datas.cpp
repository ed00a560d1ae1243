/*
 * Turns the season's points and days into tiers. PositionAt walks the tables and gives the tier
 * being filled, the points in it and the points it needs. GetLockRewardLevel finds the first tier
 * whose day hasn't come, and GetLockLevelALL joins both limits. The code needs at least one loop
 * tier, and fixed tiers whose idx equals their place in the list.
 */
#include "game/season/pass/battle_pass_datas.h"

#include <algorithm>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "game/data/authored_table.h"
#include "game/profile/player_info.h"
#include "game/run/game_stats.h"
#include "game/season/pass/battle_pass_btn.h"
#include "game/season/pass/battle_pass_manager.h"
#include "game/startup/global_init.h"
#include "game/track/powerups/helmet_manager.h"
#include "game/ui/kit/amount_text.h"

namespace play {

DEFINE(BattlePassDatas)

namespace {

// The season's name is added to these keys.
constexpr Preference runnerWasOwned{"Charunlocked"}, boardWasOwned{"helmetunlocked"};

/// Whether the player owned the runner or board when this was first asked in the season.
bool WasOwned(const Preference<int>& family, bool isOwned) {
  const auto was = family.For(GlobalInit::BattlePassSeasonName);
  // Stored at the first call and then kept, so that getting the runner or board from the pass
  // itself doesn't turn the reward into a replacement. The first call therefore has to come before
  // the claim.
  if (!was.IsSet()) was.Set(isOwned ? 1 : 0);
  return was() == 1;
}

}  // namespace

std::string PassPosition::text() const { return AmountText(points) + "/" + AmountText(needed); }

const BattlePassDatas& BattlePassDatas::Instance() { return AuthoredTable<BattlePassDatas>("season/Pass"); }

// ---- the points

/// The number of the last loop tier is used twice: for the tier itself and for its first repetition.
PassPosition BattlePassDatas::PositionAt(int points) const {
  // Points equal to a tier's distance already belong to the next tier. With fixed tiers of 100 and
  // 200 and a single loop tier, number 2, of 300, 950 points shrink to 850, 650 and 350; the last
  // line then gives tier 2 + 1 = 3 with 50 of 300.
  for (const BattlePassItemData& tier : BattlePassData) {
    if (points < tier.distance) return {tier.idx, points, tier.distance};
    points -= tier.distance;
  }
  for (const BattlePassItemData_Loop& tier : BattlePassData_Loop) {
    if (points < tier.distance) return {tier.idx, points, tier.distance};
    points -= tier.distance;
  }
  const BattlePassItemData_Loop& last = BattlePassData_Loop.back();
  // Divides by the last loop tier's distance, which must not be 0.
  return {last.idx + points / last.distance, points % last.distance, last.distance};
}

PassPosition BattlePassDatas::GetRewardLevelByCollectNum() const {
  return PositionAt(GameStats::BattlePassCollectNum());
}

PassPosition BattlePassDatas::GetRewardLevelByLastCollectNum() const {
  PassPosition position = PositionAt(BattlePassBtn::LastCollectNum());
  // Among the repeated tiers, an exact end counts as a full bar and not as an empty one: 900
  // points in the example of PositionAt give tier 3 with 300 of 300.
  if (position.points == 0 && position.tier > BattlePassData_Loop.back().idx) position.points = position.needed;
  return position;
}

PassPosition BattlePassDatas::ShownPosition() const {
  if (!WaitsForItsDay()) return GetRewardLevelByCollectNum();
  const int waiting = GetLockRewardLevel();
  // Points gathered during the wait stay with the waiting tier, so they can exceed what it needs:
  // 500 points, with 300 before the tier and 150 needed, give 200 of 150.
  return {waiting, GameStats::BattlePassCollectNum() - GetLastBpNumByLevel(waiting), GetDistanceNum(waiting)};
}

// ---- the day locks

int BattlePassDatas::DaysFromStart() { return (clock.local() - BattlePassManager::Instance().startPackTime()).days(); }

int BattlePassDatas::GetLockRewardLevel() const {
  const int days = DaysFromStart();
  // A tier opens on the day `lockedday` itself. With the values 0, 0, 2 and 4, day 1 gives tier 2
  // and day 2 gives tier 3.
  for (const BattlePassItemData& tier : BattlePassData)
    if (days < tier.lockedday) return tier.idx;
  return noLock;
}

int BattlePassDatas::GetLockLevelALL() const {
  // Tiers below the result have both their day and their points: a lock at 5 and points at 7 give
  // 5. This needs noLock to be larger than the tiers that points can reach.
  return std::min(GetLockRewardLevel(), GetRewardLevelByCollectNum().tier);
}

DateTime BattlePassDatas::NextLevelLockTime() const {
  const int waiting = GetLockRewardLevel();
  // With no lock left, the result is the start of the season.
  const int days = waiting == noLock ? 0 : BattlePassData[static_cast<std::size_t>(waiting)].lockedday;
  return BattlePassManager::Instance().startPackTime() + Duration::Days(days);
}

// ---- single tiers

int BattlePassDatas::GetBpDistanceByLevel(int level) const {
  return level >= 0 && level < std::ssize(BattlePassData) ? GetDistanceNum(level) : 0;
}

int BattlePassDatas::GetLastBpNumByLevel(int level) const {
  int points = 0;
  // Sums the tiers before `level`: with 100 and 200, level 2 gives 300, where tier 2 begins. A
  // level above fixedTierCount gives 0 and not a sum.
  if (level <= fixedTierCount)
    for (int tier = 0; tier < level; ++tier) points += GetBpDistanceByLevel(tier);
  return points;
}

int BattlePassDatas::GetDistanceNum(int tier) const {
  return tier < fixedTierCount ? BattlePassData.at(static_cast<std::size_t>(tier)).distance : LoopTier(tier).distance;
}

std::optional<BattlePassItemData> BattlePassDatas::GetBattlePassItemData(int idx) const {
  const auto found = std::ranges::find(BattlePassData, idx, &BattlePassItemData::idx);
  if (found == BattlePassData.end()) return {};
  // A copy, so that a replacement for this player leaves the shared table as it is.
  BattlePassItemData tier = *found;
  const auto replace = [&tier](RewardType reward, int amount) {
    tier.Freereward = reward;
    tier.FreerewardNum = amount;
  };
  if (tier.Freereward == RewardType::bp_role &&
      WasOwned(runnerWasOwned, PlayerInfo::Instance().IsUnlockCharacterType(GlobalInit::BattlePassCharReward)))
    replace(RewardType::keys, 30);
  if (tier.Freereward == RewardType::bp_helmet &&
      WasOwned(boardWasOwned, HelmetManager::isHelmetUnlocked(GlobalInit::BattlePassHelmReward)))
    replace(RewardType::coins, 10000);
  return tier;
}

const BattlePassItemData_Loop& BattlePassDatas::LoopTier(int tier) const {
  const int last = static_cast<int>(BattlePassData_Loop.size()) - 1;
  // Tiers past the table use its last row. With 3 rows and fixedTierCount at 30, tier 31 takes row
  // 1, tier 40 takes row 2, and a tier below 30 takes row 0.
  return BattlePassData_Loop[static_cast<std::size_t>(std::clamp(tier - fixedTierCount, 0, last))];
}

}  // namespace play
