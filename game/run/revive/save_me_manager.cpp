/*
 * The bond's discount is taken off only when the price is read, so doubling works on the full
 * price.
 */
#include "game/run/revive/save_me_manager.h"

#include <algorithm>
#include <limits>

#include "game/progression/bonds/characters_entanglement_controller.h"

namespace play {

int SaveMeManager::GetNumberOfKeysToSaveMe() {
  return std::max(0, revives->price - CharactersEntanglementController::Bonus(EntanglementAbility::GemReviveBoost));
}

void SaveMeManager::IncrementNumberOfUsedKeys() {
  // Above half of the int range, doubling would overflow, so the price goes to the maximum.
  constexpr int max = std::numeric_limits<int>::max();
  revives->price = revives->price > max / 2 ? max : revives->price * 2;
}

void SaveMeManager::ResetSaveMeForNewRun() {
  *revives = {};
  *propType = PropType::_notset;
  *IS_PURCHASE_RUNNING_INGAME = false;
}

}  // namespace play
