#include "game/run/revive/save_me_manager.h"

#include <algorithm>
#include <limits>

#include "game/progression/bonds/characters_entanglement_controller.h"

namespace play {

int SaveMeManager::GetNumberOfKeysToSaveMe() {
  return std::max(0, revives->keys - CharactersEntanglementController::Bonus(EntanglementAbility::GemReviveBoost));
}

void SaveMeManager::IncrementNumberOfUsedKeys() {
  constexpr int max = std::numeric_limits<int>::max();
  revives->keys = revives->keys > max / 2 ? max : revives->keys * 2;
}

void SaveMeManager::ResetSaveMeForNewRun() {
  *revives = {};
  *propType = PropType::_notset;
  *IS_PURCHASE_RUNNING_INGAME = false;
}

}  // namespace play
