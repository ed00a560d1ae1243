/*
 * Chooses at most one pickup for each SpawnUpgrade by weighted chance, and switches off the others
 * there. A fixed table ties each kind to its field in SpawnUpgrade and to a test of whether it can
 * be used now; the constructor adds its weight and distance from the upgrades. PerformSelection
 * first checks the spacing between any two pickups, then Choose checks the spacing within each
 * kind and draws. Restart has to come before the first selection of a run, because it sets the
 * spacing and clears the positions of the last run.
 */
#include "game/track/pickups/spawn_upgrade_manager.h"

#include <algorithm>
#include <limits>

#include "engine/core/global.h"
#include "engine/core/object.h"
#include "engine/core/random.h"
#include "game/data/upgrades.h"
#include "game/run/game.h"
#include "game/run/run_context.h"
#include "game/run/states/mine_car.h"
#include "game/season/words/daily_words_data.h"
#include "game/track/laying/track_controller.h"
#include "game/track/pickups/spawn_upgrade.h"
#include "game/track/powerups/character_attachment_collection.h"

namespace play {

/// A kind of pickup that may appear at a SpawnUpgrade, but only while `canBeUsed`.
struct PickupKind {
  PropType type;
  OptionalRef<Object> SpawnUpgrade::* pickup;
  bool (*canBeUsed)();
};

namespace {

bool InMine() {
  const City* city = TrackController::Instance()->GetCurrentCity();
  // While there is no current city, this counts as outside the mine.
  return city && city->order == MineCar::MineCityOrder;
}

bool BoardCanBeUsed() {
  return runContext->DayBrings(DayActivity::TrialBoard) && !InMine() &&
         !CharacterAttachmentCollection::Instance().IsActive(Helmet::Instance());
}

bool Always() { return true; }

constexpr PickupKind kinds[] = {
    {PropType::letters, &SpawnUpgrade::dailyWord, [] { return DailyWordsData::Instance().IsLetterMissing(); }},
    {PropType::doubleMultiplier, &SpawnUpgrade::doubleScoreMultiplier, Always},
    {PropType::flypack, &SpawnUpgrade::flypackPickup, [] { return TrackController::Instance()->AllowFlypack(); }},
    {PropType::supershoes, &SpawnUpgrade::superShoes, [] { return !InMine(); }},
    {PropType::helmet, &SpawnUpgrade::helmet, BoardCanBeUsed},
    {PropType::coinmagnet, &SpawnUpgrade::magnetBooster, Always},
    {PropType::gem, &SpawnUpgrade::gem, Always},
};

}  // namespace

SpawnUpgradeManager& SpawnUpgradeManager::Instance() {
  static Global<SpawnUpgradeManager> instance;
  return *instance;
}

SpawnUpgradeManager::SpawnUpgradeManager() {
  for (const PickupKind& kind : kinds) {
    const Upgrade& row = Upgrades::upgrades().at(kind.type);
    const float distance = static_cast<float>(row.minimumMeters) * Game::distancePerMeter;
    // The pointer stays valid because `kinds` is a static table. The candidate's spawnZ is 0 until
    // Restart sets it.
    candidates_.push_back({&kind, row.spawnProbability, distance});
  }
}

void SpawnUpgradeManager::Restart() {
  spawnSpacing_ = 300 * Game::distancePerMeter;
  // The first pickup has to be beyond 250 m. If a place at 260 m is used, the next has to be
  // beyond 260 + 300 = 560 m.
  spawnZ_ = 250 * Game::distancePerMeter;
  // With the lowest value, every kind may appear at the first place.
  for (Candidate& candidate : candidates_) candidate.spawnZ = std::numeric_limits<float>::lowest();
}

void SpawnUpgradeManager::PerformSelection(SpawnUpgrade& spawnPoint, std::vector<Object*>& objectsToVisit) {
  const float z = spawnPoint.object().position().z;
  const Candidate* chosen = CanSpawnPickup(z) ? Choose(z) : nullptr;
  if (chosen && chosen->kind->type == PropType::flypack) TrackController::Instance()->lastFlypackSpawnZ = z;
  for (const Candidate& candidate : candidates_) {
    Object* pickup = (spawnPoint.*candidate.kind->pickup).get();
    // The draw doesn't look at what this place has: if the chosen kind is missing here, no pickup
    // appears.
    if (!pickup) continue;
    if (&candidate == chosen) objectsToVisit.push_back(pickup);
    else pickup->SetActive(false);
  }
}

/// Picks by weight among the kinds that may appear here again. Even if none of them can be used now, the next pickup
/// has to keep its distance from this place.
SpawnUpgradeManager::Candidate* SpawnUpgradeManager::Choose(float z) {
  const auto mayComeAgain = [z](const Candidate& candidate) { return candidate.spawnZ < z; };
  // If every kind is still too near to its last place, the common spacing stays unchanged, so the
  // next place can try again.
  if (std::ranges::none_of(candidates_, mayComeAgain)) return nullptr;
  SetNextSpawnPositionZ(z);

  // Used for the sum and again for the draw, so it has to give the same values both times.
  const auto weight = [&](const Candidate& candidate) {
    return mayComeAgain(candidate) && candidate.kind->canBeUsed() ? candidate.weight : 0;
  };
  int sum = 0;
  for (const Candidate& candidate : candidates_) sum += weight(candidate);
  if (sum == 0) return nullptr;
  int choice = random.Below(sum);
  for (Candidate& candidate : candidates_) {
    // With weights 3, 0 and 5, the sum is 8. A choice of 4 becomes 1, stays 1, then falls to -4,
    // which picks the third. A weight of 0 can't be picked, as it never takes the choice below 0.
    choice -= weight(candidate);
    if (choice >= 0) continue;
    candidate.spawnZ = z + candidate.spawnDistanceMin;
    return &candidate;
  }
  return nullptr;
}

}  // namespace play
