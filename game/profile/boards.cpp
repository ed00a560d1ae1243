/*
 * Keeps which helmets a player owns and has seen, and tells whether one can be bought now. Each
 * map holds a flag per helmet, and a missing entry counts as false.
 */
#include "game/data/helmets.h"
#include "game/profile/player_info.h"
#include "game/profile/price.h"
#include "game/progression/missions/tasks_manager.h"
#include "game/track/powerups/helmet_manager.h"

namespace play {

namespace {

bool IsSet(const OrderedMap<HelmType, bool>& flags, HelmType type) {
  const auto found = flags.find(type);
  return found != flags.end() && found->second;
}

bool CanBuy(const PlayerInfo& player, HelmType type) {
  return player.amountOfLevel() >= Helmets::helmData().at(type).level && player.CanPay(PriceOf(type));
}

}  // namespace

void PlayerInfo::UnlockHelmet(HelmType type) {
  helmetUnlockStatus.raw().insert_or_assign(type, true);
  // The mission counts every call, even for a helmet already owned. CanUnlockHelmet() is false for
  // those, so ask it first.
  TasksManager::Instance().PlayerDidThis(TaskTarget::GetHelmetAmount, 1);
  OnHelmUnlocked(type);
  immediatelySave = true;
}

void PlayerInfo::LockHelm(HelmType type) {
  // A helmet without an entry already counts as locked, so there is nothing to store.
  if (!helmetUnlockStatus().contains(type)) return;
  helmetUnlockStatus.raw().insert_or_assign(type, false);
  dirty = true;
}

void PlayerInfo::MarkHelmetAsSeen(HelmType type) {
  hasHelmetBeenSeen.raw().insert_or_assign(type, true);
  dirty = true;
}

bool PlayerInfo::HasHelmetBeenSeen(HelmType type) const { return IsSet(hasHelmetBeenSeen(), type); }

bool PlayerInfo::CanUnlockHelmet(HelmType type) const {
  return !IsSet(helmetUnlockStatus(), type) && CanBuy(*this, type);
}

bool PlayerInfo::CanUnlockHelm() const {
  for (const auto& [type, board] : Helmets::helmData())
    if (type != HelmType::notset && !HelmetManager::isHelmetUnlocked(type) && CanBuy(*this, type)) return true;
  return false;
}

}  // namespace play
