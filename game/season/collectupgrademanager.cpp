/*
 * Keeps token counts in the device's preferences, with the campaign's title as the key, and adds
 * tokens to the active collection, or does nothing if there is none.
 */
#include "game/season/collectupgrademanager.h"

#include "engine/device/preferences.h"

namespace play {

namespace {

Global<CollectUpgradeManager> collectUpgradeManager;

}  // namespace

CollectUpgradeManager& CollectUpgradeManager::Instance() { return *collectUpgradeManager; }

int CollectUpgradeManager::GetTokens(const std::string& title) const { return preferences->ReadInt(title); }

void CollectUpgradeManager::AddToActiveRolePack(int tokens) {
  if (activeRolePack) preferences->Write(*activeRolePack, GetTokens(*activeRolePack) + tokens);
}

}  // namespace play
