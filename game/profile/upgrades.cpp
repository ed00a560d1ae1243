/*
 * Implements the part of PlayerInfo that handles power-ups: their tiers, the durations and speeds
 * that follow from the upgrade table, the stocks of consumables, and the free upgrades. The keys
 * of upgradeTiers and upgradeAmounts decide which types can be upgraded or stocked. Changing
 * either map sets `dirty` and raises an event, while the free upgrades are kept apart from both.
 */
#include "game/data/upgrades.h"
#include "engine/core/clock.h"
#include "engine/core/log.h"
#include "engine/core/numbers.h"
#include "game/profile/player_info.h"
#include "game/progression/bonds/characters_entanglement_controller.h"
#include "game/progression/chests/chests_data.h"

namespace play {

namespace {

// Null if the table has no row for the type. The callers then answer with 0, or treat the price as
// -1.
const Upgrade* RowOf(PropType type) {
  const auto found = Upgrades::upgrades().find(type);
  return found == Upgrades::upgrades().end() ? nullptr : &found->second;
}

}  // namespace

// ---- tiers

int PlayerInfo::GetCurrentTier(PropType type) const {
  // A type without tiers counts as tier 0, so GetPowerupDuration can also be asked about one.
  const auto found = upgradeTiers.find(type);
  return found == upgradeTiers.end() ? 0 : found->second;
}

void PlayerInfo::IncreasePowerupTier(PropType type) {
  if (!upgradeTiers.contains(type)) return LogError("Trying to increase tier for a non-tiered upgrade");
  ++upgradeTiers[type];
  onPowerupTireChanged(type);
  dirty = true;
}

int PlayerInfo::GetUpgradeTierSum() const {
  return GetCurrentTier(PropType::flypack) + GetCurrentTier(PropType::doubleMultiplier) +
         GetCurrentTier(PropType::coinmagnet) + GetCurrentTier(PropType::supershoes);
}

float PlayerInfo::GetPowerupDuration(PrizeEntryType prize) const {
  if (prize == PrizeEntryType::Headspirnt) return GetPowerupDuration(PropType::headstart2000);
  return prize == PrizeEntryType::Scorebooster ? GetPowerupDuration(PropType::scorebooster) : 0;
}

float PlayerInfo::GetPowerupDuration(PropType type) const {
  const Upgrade* row = RowOf(type);
  // The check for an empty list also protects the size() - 1 below from wrapping around.
  if (!row || row->durations.empty()) return 0;
  auto tier = static_cast<std::size_t>(GetCurrentTier(type));
  // A tier beyond the table gets the last duration: with three durations, tier 5 uses index 2. A
  // negative tier becomes huge in the cast and ends here too.
  if (tier >= row->durations.size()) {
    LogError("the upgrade table has no duration for tier " + ToString(tier) + " of " + ToString(type));
    tier = row->durations.size() - 1;
  }
  const float duration = row->durations[tier];
  // Only the helmet profits from the BoardBoost bond, and only while the bond is active. Its value
  // is a percentage on top: with 20, the factor is (20 + 100) * 0.01 = 1.2, so 30 seconds become
  // 36.
  if (type != PropType::helmet ||
      !CharactersEntanglementController::GetEntanglementValue(EntanglementAbility::BoardBoost))
    return duration;
  return duration *
         static_cast<float>(CharactersEntanglementController::GetAbilityValue(EntanglementAbility::BoardBoost) + 100) *
         0.01f;
}

float PlayerInfo::GetPowerupSpeed(PropType type) const {
  const Upgrade* row = RowOf(type);
  return row ? row->speed : 0;
}

float PlayerInfo::GetPowerupLandSpeed(PropType type) const {
  const Upgrade* row = RowOf(type);
  return row ? row->landSpeed : 0;
}

// ---- stocks of consumables

int PlayerInfo::GetUpgradeAmount(PropType type) const { return upgradeAmounts.at(type); }

void PlayerInfo::IncreaseUpgradeAmount(PropType type, int amount) {
  if (!upgradeAmounts.contains(type)) return LogError("Trying to increase upgrade amount for a non-consumable");
  // Adding in 64 bits keeps a nearly full stock from overflowing before it is clamped. A negative
  // amount counts as 0, so this can't reduce a stock.
  upgradeAmounts[type] = ClampToInt(std::int64_t{upgradeAmounts[type]} + std::max(amount, 0));
  dirty = true;
  onPowerupAmountChanged();
}

void PlayerInfo::UseUpgrade(PropType type) {
  // With nothing in stock this does nothing, so the amount can't fall below zero, but the caller
  // isn't told.
  if (!upgradeAmounts.contains(type) || upgradeAmounts[type] <= 0) return;
  --upgradeAmounts[type];
  dirty = true;
  onPowerupAmountChanged();
}

// ---- free upgrades: three a day, two minutes apart. No screen offers them

bool PlayerInfo::CheckIfFreeUpgrade() {
  const DateTime now = clock.utc();
  if (now.midnight() > lastShowFreeUpgradeDate().midnight()) {
    lastShowFreeUpgradeDate.Set(now);
    freeUpgradeCount.Set(3);
  }
  // After a use, the stored date is the moment when the next one is allowed: one used at 10:00
  // blocks the next until 10:02.
  return now >= lastShowFreeUpgradeDate() && freeUpgradeCount() > 0;
}

DateTime PlayerInfo::NextFreeUpgrade() { return clock.utc() + Duration::Minutes(2); }

void PlayerInfo::UseFreeUpgrade() {
  // The count isn't checked here, so call this only after CheckIfFreeUpgrade has returned true.
  freeUpgradeCount.Set(freeUpgradeCount() - 1);
  lastShowFreeUpgradeDate.Set(NextFreeUpgrade());
}

bool PlayerInfo::CanIncreasePowerup() {
  return std::ranges::any_of(upgradeTiers, [this](const auto& entry) {
    const Upgrade* row = RowOf(entry.first);
    // Asks for the price of the tier after the current one. Without a row, the -1 fails the test
    // for a positive price below.
    const int price = row ? row->getPrice(entry.second + 1) : -1;
    return price > 0 && price < amountOfCoins();
  });
}

}  // namespace play
