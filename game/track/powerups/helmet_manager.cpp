#include "game/track/powerups/helmet_manager.h"

#include "game/data/helmets.h"
#include "game/profile/player_info.h"

namespace play {

bool HelmetManager::isHelmetUnlocked(HelmType type) {
  const auto& owned = PlayerInfo::Instance().helmetUnlockStatus();
  const auto found = owned.find(type);
  return (found != owned.end() && found->second) ||
         Helmets::helmData().at(type).unlockType == Helmets::UnlockType::alwaysUnlocked;
}

}  // namespace play
