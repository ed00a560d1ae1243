/*
 * Keeps the price of a revive in keys, which doubles step by step and starts afresh with
 * ResetSaveMeForNewRun.
 */
#include "game/run/savememanager.h"

#include <algorithm>
#include <limits>

#include "game/screens/menu/charactersentanglementcontroller.h"

namespace play {

int SaveMeManager::GetNumberOfKeysToSaveMe() {
  constexpr EntanglementAbility cheaper = EntanglementAbility::GemReviveBoost;
  const int bonus = CharactersEntanglementController::GetEntanglementValue(cheaper) ? CharactersEntanglementController::GetAbilityValue(cheaper) : 0;
  // The bonus never changes the stored price: with a bonus of 1, 4 keys cost 3, and after doubling
  // 7.
  return std::max(0, revives->keys - bonus);
}

void SaveMeManager::IncrementNumberOfUsedKeys() {
  constexpr int most = std::numeric_limits<int>::max();
  // Above half of the maximum, doubling would overflow.
  revives->keys = revives->keys > most / 2 ? most : revives->keys * 2;
}

void SaveMeManager::ResetSaveMeForNewRun() {
  *revives = {};
  *propType = PropType::_notset;
  *IS_PURCHASE_RUNNING_INGAME = false;
}

}  // namespace play
