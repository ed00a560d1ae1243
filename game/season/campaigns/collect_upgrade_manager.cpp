#include "game/season/campaigns/collect_upgrade_manager.h"

#include <algorithm>

#include "engine/core/clock.h"
#include "engine/core/object.h"
#include "engine/draw/camera.h"
#include "game/profile/remembered.h"

namespace play {

namespace {

Global<CollectUpgradeManager> collectUpgradeManager;

}  // namespace

CollectUpgradeManager& CollectUpgradeManager::Instance() { return *collectUpgradeManager; }

bool CollectUpgradeManager::Pack::Check() const { return start < clock.utc() && clock.utc() < end; }

const CollectUpgradeManager::Pack* CollectUpgradeManager::GetPack(std::string_view title) const {
  const auto found = std::ranges::find(packs, title, &Pack::title);
  return found == packs.end() ? nullptr : &*found;
}

const CollectUpgradeManager::Collect* CollectUpgradeManager::GetRoleCollect(CharacterType type) const {
  const auto found = std::ranges::find(collects, type, &Collect::characterType);
  return found == collects.end() ? nullptr : &*found;
}

const CollectUpgradeManager::Collect* CollectUpgradeManager::GetHelmCollect(HelmType type) const {
  const auto found = std::ranges::find(collects, type, &Collect::helmetType);
  return found == collects.end() ? nullptr : &*found;
}

int CollectUpgradeManager::GetTokens(const std::string& title) const { return Remembered<int>(title)(); }

void CollectUpgradeManager::AddTokens(const std::string& title, int tokens) { Remembered<int>(title).Add(tokens); }

void CollectUpgradeManager::AddToActiveRolePack(int tokens) {
  if (activeRolePack) AddTokens(*activeRolePack, tokens);
}

void CollectUpgradeManager::FlyStart(const Object& token) {
  if (const Camera* camera = Camera::Main()) flyStart = glm::vec2(camera->ToScreen(token.position()));
}

}  // namespace play
