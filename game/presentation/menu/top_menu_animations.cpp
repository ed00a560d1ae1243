/*
 * Runs the animations of the menu's stage as one group: ForAll passes a call to the managers
 * first, then to player and enemy. Starting and stopping the group also enables or disables this
 * component.
 */
#include "game/presentation/menu/top_menu_animations.h"

#include "engine/core/fields.h"
#include "game/track/waypoints/points_manager.h"

namespace play {

DEFINE(TopMenuAnimations)

template <class Do> void TopMenuAnimations::ForAll(Do act) {
  for (const Ref<PointsManager>& manager : managers) act(*manager);
  act(*player);
  act(*enemy);
}

void TopMenuAnimations::StartPlayIdleRummagesAnimation() {
  SetEnabled(true);
  ForAll([](PointsManager& each) { each.Play(); });
}

void TopMenuAnimations::StopPlayIdleRummagesAnimation() {
  SetEnabled(false);
  ForAll([](PointsManager& each) { each.OnStop(); });
}

// Restarts the managers only, so player and enemy go on undisturbed.
void TopMenuAnimations::RecastBackground() {
  for (const Ref<PointsManager>& manager : managers) {
    manager->OnStop();
    manager->Play();
  }
}

void TopMenuAnimations::OnNewGameStart() {
  ForAll([](PointsManager& each) { each.BreakLoop(); });
}

void TopMenuAnimations::Continue() {
  for (const Ref<PointsManager>& manager : managers) manager->SetWait(false);
}

// This is the event of the player's manager itself, so handlers are added there and not here.
Event<>& TopMenuAnimations::PlayerStopped() const { return player->onStop; }
Event<>& TopMenuAnimations::EnemyStopped() const { return enemy->onStop; }

}  // namespace play
