/*
 * Keeps the chests found in runs in the preferences until a popup takes them. The last run has a
 * slot of its own, which Save overwrites as the run brings more, while older runs wait in a list.
 * Taking a run removes it from storage and hands it on through GameStats and ShopManager.
 */
#include "game/progression/chests/run_chests.h"

#include <utility>

#include "game/profile/preference_list.h"
#include "game/progression/chests/chest_prizes.h"
#include "game/run/game_stats.h"
#include "game/shop/purchases/shop_manager.h"

namespace play {

namespace {

constexpr Preference lastPickups{"OwedRunChests"};  // in the format of GameStats::chestPickups
constexpr Preference lastAreGolden{"OwedRunChestsAreGolden"};

struct FoundChests {
  RECORD(FoundChests, pickups, areGolden)
  int pickups = 0;
  bool areGolden = false;
};
constexpr PreferenceList<FoundChests> earlierRuns{"OwedChestsOfEarlierRuns"};

FoundChests RemoveLast() {
  const FoundChests chests{lastPickups(), lastAreGolden() != 0};
  lastPickups.Delete();
  lastAreGolden.Delete();
  return chests;
}

void HandToPopup(const FoundChests& chests) {
  GameStats::Instance().SetChestPickups(chests.pickups);
  ShopManager::Instance().chestType = chests.areGolden ? ChestType::Gold : ChestType::Game;
  ShopManager::Instance().chestsOfRun = true;
}

}  // namespace

void RunChests::Save() {
  GameStats& run = GameStats::Instance();
  if (run.chestPickups() <= 0) return;
  // At a run's first save, the slot may still hold the previous run's chests, which move to the
  // list before they are overwritten. The flag stops later saves from moving the run's own chests
  // there.
  if (!std::exchange(run.chestsAreSaved, true) && LastRunHasChests()) earlierRuns.Add({RemoveLast()});
  lastPickups.Set(run.chestPickups());
  lastAreGolden.Set(RunChestsAreSuper());
}

bool RunChests::LastRunHasChests() { return lastPickups() > 0; }
void RunChests::TakeLast() { HandToPopup(RemoveLast()); }

std::size_t RunChests::EarlierRunCount() { return earlierRuns().size(); }
void RunChests::TakeEarlier() { HandToPopup(earlierRuns.TakeFirst()); }

}  // namespace play
